namespace Zidaz;

/// <summary>Content as it lies in the sources, below one folder.</summary>
internal sealed class SourceFolder : FileSet
{
    /// <summary>What the stage reads only in its packed form, by the file's ending.</summary>
    public static readonly Dictionary<string, Func<byte[], byte[]>> Packers = [];

    private readonly string mRoot;

    /// <param name="root">The project's folder, from which paths count.</param>
    /// <param name="folder">What to read of it; empty for all.</param>
    public SourceFolder(string root, string folder = "")
    {
        mRoot = root;
        var paths = Directory.GetFiles(System.IO.Path.Combine(root, folder), "*", SearchOption.AllDirectories);
        Array.Sort(paths, StringComparer.Ordinal);
        foreach (var path in paths)
        {
            var inside = System.IO.Path.GetRelativePath(root, path).Replace('\\', '/');
            if (!IsBuilt(inside) && AssetReaders.Reads(inside))
                Add(new AssetFile(this, inside));
        }
    }

    public override string Name => "";

    public override byte[] Read(AssetFile file)
    {
        var bytes = File.ReadAllBytes(System.IO.Path.Combine(mRoot, file.Path));
        return Packers.TryGetValue(file.Ending, out var pack) ? pack(bytes) : bytes;
    }

    /// <summary>What the compiler leaves among the sources.</summary>
    private static bool IsBuilt(string path) => path.Contains("/bin/") || path.Contains("/obj/");
}
