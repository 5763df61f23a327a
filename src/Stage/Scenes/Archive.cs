namespace Zidaz;

/// <summary>A file of assets and scenes. References into another archive are found when that one is open.</summary>
public sealed class Archive : Asset
{
    private readonly ArchiveFile mFiles;

    internal Archive(ArchiveFile files)
    {
        Name = files.Name;
        mFiles = files;
        files.Follow(Library.FindOwn);
        Library.Open(files);
    }

    /// <summary>Names of the assets, as they are asked for.</summary>
    public IReadOnlyList<string> Names => [.. Assets().Select(file => file.Name).Distinct()];

    /// <summary>Opens from a file of <see cref="Files"/>; the operation ends in a later tick.</summary>
    public static ArchiveLoad Open(string path) =>
        ArchiveLoad.Begin(path, () => new ArchiveFile(Files.ReadBytes(path)));

    public static ArchiveLoad Open(string name, byte[] bytes) => ArchiveLoad.Begin(name, () => new ArchiveFile(bytes));

    /// <summary>At once; null for an unknown name.</summary>
    public T? Load<T>(string name)
        where T : Asset => (T?)Load(name, typeof(T));

    public Asset? Load(string name, Type? kind = null) => Find(name, kind)?.Load(kind);

    /// <summary>Ends in a later tick; an unknown name ends without an asset.</summary>
    public AssetLoad LoadLater(string name, Type? kind = null) => AssetLoad.Begin(Find(name, kind), kind);

    public List<Asset> LoadAll() => [.. Assets().Select(file => file.Load(null)!)];

    /// <summary>Closes it: with all that came from it, which then equals null wherever it is used, or only the raw data.</summary>
    public void Unload(bool withAssets)
    {
        if (withAssets)
            foreach (var file in mFiles.Files)
                if (file.Set == mFiles)
                    file.DestroyAssets();
        if (this != null)
            Destroy(this);
    }

    protected override void OnDestroy()
    {
        Library.Close(mFiles);
        mFiles.Dispose();
    }

    private AssetFile? Find(string name, Type? kind) => IsDestroyed ? null : Library.Find(name, kind, null, [mFiles]);

    private IEnumerable<AssetFile> Assets() =>
        mFiles.Files.Where(file => file.Root != "scene" && file.Path != file.Folder + SpriteBorders.FileName);
}
