namespace Zidaz;

/// <summary>Files that scenes and code find by their names, whatever the case.</summary>
internal abstract class FileSet
{
    private readonly Dictionary<string, List<AssetFile>> mByName = new(StringComparer.OrdinalIgnoreCase);
    private readonly List<AssetFile> mFiles = [];

    /// <summary>The archive's name in the manifests; empty for what comes with the program.</summary>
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
