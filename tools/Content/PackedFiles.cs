namespace Zidaz.Content;

using System.Collections.Concurrent;

/// <summary>Disk cache of packed files, keyed by the hash of their source.</summary>
internal sealed class PackedFiles(string folder)
{
    private readonly ConcurrentDictionary<string, bool> mUsed = [];

    public byte[] Get(string ending, byte[] source, (int Version, Func<byte[], byte[]> Pack) packer)
    {
        var path = Path.Combine(folder, $"{Hash128.Of(source)}{ending}.{packer.Version}");
        mUsed[path] = true;
        if (File.Exists(path))
            return new FileInfo(path).Length == 0 ? source : File.ReadAllBytes(path);
        var packed = packer.Pack(source);
        Directory.CreateDirectory(folder);
        var writing = $"{path}.{System.Environment.ProcessId}-{System.Environment.CurrentManagedThreadId}.new";
        // An empty file means that the source is used unchanged.
        File.WriteAllBytes(writing, ReferenceEquals(packed, source) ? [] : packed);
        File.Move(writing, path, overwrite: true);
        return packed;
    }

    /// <summary>Deletes cached files that weren't used in this build.</summary>
    public void Tidy()
    {
        if (!Directory.Exists(folder))
            return;
        foreach (var path in Directory.GetFiles(folder))
            if (!mUsed.ContainsKey(path))
                File.Delete(path);
    }
}
