namespace Zidaz;

/// <summary>Set of content files that can be found by name, ignoring upper and lower case.</summary>
internal abstract class FileSet
{
    private readonly Dictionary<string, List<AssetFile>> mByName = new(StringComparer.OrdinalIgnoreCase);
    private readonly List<AssetFile> mFiles = [];

    /// <summary>Name of the archive as in the manifests. Empty for the content that is installed with the program.</summary>
    public abstract string Name { get; }

    public IReadOnlyList<AssetFile> Files => mFiles;

    public abstract byte[] Read(AssetFile file);

    public IReadOnlyList<AssetFile> Find(string name) => mByName.TryGetValue(name, out var files) ? files : [];

    public AssetFile? At(string path) => mFiles.Find(file => file.Path == path);

    protected void Add(AssetFile file)
    {
        mFiles.Add(file);
        if (!mByName.TryGetValue(file.Name, out var files))
            mByName[file.Name] = files = [];
        files.Add(file);
    }
}
