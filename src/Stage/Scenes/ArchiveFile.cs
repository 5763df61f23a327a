namespace Zidaz;

using System.Text;
using Microsoft.Win32.SafeHandles;

/// <summary>
/// Archive file format: magic number, length of the index, index (archive name, then path, root element and size of
/// each file), and the contents of the files one after another. Only the index is read when the archive is opened. An
/// entry can also link to a file that is installed with the program.
/// </summary>
internal sealed class ArchiveFile : FileSet, IDisposable
{
    public const string Extension = ".korvane";

    private const uint MagicNumber = 0x31524F4B; // "KOR1"
    private const int HeadLength = 8;
    private const int Link = -1;

    private readonly SafeFileHandle? mFile;
    private readonly byte[]? mBytes;
    private readonly Dictionary<AssetFile, (long Start, int Length)> mPlaces = [];
    private readonly List<string> mLinks = [];

    public ArchiveFile(string path)
    {
        // Shared for deletion, so that a build can replace the file while the game is running.
        mFile = File.OpenHandle(path, FileMode.Open, FileAccess.Read, FileShare.Read | FileShare.Delete);
        Name = ReadIndex();
    }

    public ArchiveFile(byte[] bytes)
    {
        mBytes = bytes;
        Name = ReadIndex();
    }

    /// <summary>Writes an archive. Paths are those of the source files; an entry without bytes is a link.</summary>
    public static void Write(Stream stream, string name, IReadOnlyList<(string Path, string Root, byte[]? Bytes)> files)
    {
        var index = new MemoryStream();
        using (var writer = new BinaryWriter(index, Encoding.UTF8, leaveOpen: true))
        {
            writer.Write(name);
            writer.Write(files.Count);
            foreach (var (path, root, bytes) in files)
            {
                writer.Write(path);
                writer.Write(root);
                writer.Write(bytes == null ? Link : bytes.Length);
            }
        }
        using var output = new BinaryWriter(stream, Encoding.UTF8, leaveOpen: true);
        output.Write(MagicNumber);
        output.Write((int)index.Length);
        output.Write(index.ToArray());
        foreach (var file in files)
            output.Write(file.Bytes ?? []);
    }

    public override string Name { get; }

    public override byte[] Read(AssetFile file)
    {
        var (start, length) = mPlaces[file];
        return Read(start, length);
    }

    /// <summary>Resolves the links to files that are installed with the program.</summary>
    public void ResolveLinks(Func<string, AssetFile?> find)
    {
        foreach (var path in mLinks)
            if (find(path) is { } file)
                Add(file);
        mLinks.Clear();
    }

    public void Dispose() => mFile?.Dispose();

    private string ReadIndex()
    {
        var head = Read(0, HeadLength);
        if (BitConverter.ToUInt32(head) != MagicNumber)
            throw new FormatException("it isn't an archive");
        var length = BitConverter.ToInt32(head, 4);
        using var reader = new BinaryReader(new MemoryStream(Read(HeadLength, length)), Encoding.UTF8);
        var name = reader.ReadString();
        long start = HeadLength + length;
        for (var count = reader.ReadInt32(); count > 0; count--)
        {
            var path = reader.ReadString();
            var root = reader.ReadString();
            var size = reader.ReadInt32();
            if (size == Link)
            {
                mLinks.Add(path);
                continue;
            }
            var file = new AssetFile(this, path, root);
            mPlaces[file] = (start, size);
            start += size;
            Add(file);
        }
        return name;
    }

    private byte[] Read(long start, int length)
    {
        var available = (mFile == null ? mBytes!.Length : RandomAccess.GetLength(mFile)) - start;
        if (length < 0 || length > available)
            throw new FormatException("it is cut short");
        if (mBytes != null)
            return mBytes.AsSpan((int)start, length).ToArray();
        var bytes = new byte[length];
        for (var read = 0; read < length; )
        {
            var more = RandomAccess.Read(mFile!, bytes.AsSpan(read), start + read);
            if (more == 0)
                throw new FormatException("it is cut short");
            read += more;
        }
        return bytes;
    }
}
