namespace Zidaz;

/// <summary>
/// Asset bundle: an archive of assets and scenes that can be loaded and unloaded at run time. References to another
/// archive are resolved if that one is open.
/// </summary>
public sealed class Archive : Asset
{
    private readonly ArchiveFile mFiles;

    internal Archive(ArchiveFile files)
    {
        Name = files.Name;
        mFiles = files;
        files.ResolveLinks(Library.FindOwn);
        Library.Open(files);
    }

    /// <summary>Names of the assets, as used for loading.</summary>
    public IReadOnlyList<string> Names => [.. Assets().Select(file => file.Name).Distinct()];

    /// <summary>Opens an archive from a path in <see cref="Files"/>. Asynchronous: done in a later tick.</summary>
    public static ArchiveLoad Open(string path) =>
        ArchiveLoad.Begin(path, () => new ArchiveFile(Files.ReadBytes(path)));

    public static ArchiveLoad Open(string name, byte[] bytes) => ArchiveLoad.Begin(name, () => new ArchiveFile(bytes));

    /// <summary>Loads an asset immediately. Returns null if the name is unknown.</summary>
    public T? Load<T>(string name)
        where T : Asset => (T?)Load(name, typeof(T));

    public Asset? Load(string name, Type? kind = null) => Find(name, kind)?.Load(kind);

    /// <summary>Loads an asset asynchronously. If the name is unknown, the operation finishes without an asset.</summary>
    public AssetLoad LoadLater(string name, Type? kind = null) => AssetLoad.Begin(Find(name, kind), kind);

    public List<Asset> LoadAll() => [.. Assets().Select(file => file.Load(null)!)];

    /// <summary>Closes the archive and frees its raw data. With its assets, these are destroyed and equal null wherever they are used.</summary>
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
