namespace Zidaz;

/// <summary>Content read directly from the source folders, without building archives.</summary>
internal sealed class SourceFolder : FileSet
{
    /// <summary>Converters by file extension, for formats that the engine only reads after conversion.</summary>
    public static readonly Dictionary<string, Func<byte[], byte[]>> Packers = [];

    private readonly string mRoot;

    /// <param name="root">The project's folder, to which the paths are relative.</param>
    /// <param name="folder">Subfolder to read, or empty for everything.</param>
    public SourceFolder(string root, string folder = "")
    {
        mRoot = root;
        var paths = Directory.GetFiles(System.IO.Path.Combine(root, folder), "*", SearchOption.AllDirectories);
        Array.Sort(paths, StringComparer.Ordinal);
        foreach (var path in paths)
        {
            var inside = System.IO.Path.GetRelativePath(root, path).Replace('\\', '/');
            if (IsBuilt(inside))
                continue;
            if (AssetReaders.Reads(inside))
                Add(new AssetFile(this, inside));
            else
                Others.Add(inside);
        }
    }

    /// <summary>Paths of the files that aren't content, such as source code.</summary>
    public List<string> Others { get; } = [];

    public override string Name => "";

    public override byte[] Read(AssetFile file)
    {
        var bytes = File.ReadAllBytes(System.IO.Path.Combine(mRoot, file.Path));
        return Packers.TryGetValue(file.Extension, out var pack) ? pack(bytes) : bytes;
    }

    /// <summary>True for build output between the sources (bin and obj).</summary>
    private static bool IsBuilt(string path) => path.Contains("/bin/") || path.Contains("/obj/");
}
