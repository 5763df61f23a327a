namespace Zidaz;

using System.Xml;
using System.Xml.Linq;

/// <summary>A content file in the source folders or in an archive, with a cache of the assets loaded from it.</summary>
internal sealed class AssetFile
{
    private readonly List<Loaded> mLoaded = [];
    private string? mRoot;
    private Task<object>? mDecoding;
    private bool mIsReading;
    private XElement? mXml;

    public AssetFile(FileSet set, string path, string? root = null)
    {
        Set = set;
        Path = path;
        mRoot = root;
        var name = path.LastIndexOf('/') + 1;
        var dot = path.LastIndexOf('.');
        if (dot < name)
            dot = path.Length;
        Extension = path[dot..].ToLowerInvariant();
        Folder = path[..name];
        Name = path[name..dot];
        // The file "scene.xml" is named after its folder.
        if (Name == "scene" && name > 1)
            Name = path[(path.LastIndexOf('/', name - 2) + 1)..(name - 1)];
    }

    public FileSet Set { get; }

    /// <summary>Path from the project's root, with "/" as the separator.</summary>
    public string Path { get; }

    /// <summary>Folder part of the path, ending with "/".</summary>
    public string Folder { get; }

    /// <summary>File name without folder and extension. A file "scene.xml" has the name of its folder.</summary>
    public string Name { get; }

    /// <summary>File extension in lower case, such as ".png".</summary>
    public string Extension { get; }

    /// <summary>Name of the root element of an XML file. Empty for other files.</summary>
    public string Root => mRoot ??= Extension == ".xml" ? ReadRoot() : "";

    /// <summary>True while the file is being decoded on a background thread.</summary>
    public bool IsDecoding => mDecoding != null && !BackgroundTasks.IsReady(mDecoding);

    public bool IsLoaded => mLoaded.Exists(entry => entry.Find() != null);

    public byte[] Read() => Set.Read(this);

    public XElement ReadXml()
    {
        if (mXml != null)
            return mXml;
        try
        {
            using var reader = new StreamReader(new MemoryStream(Read()));
            return mXml = XDocument.Load(reader, LoadOptions.SetLineInfo).Root!;
        }
        catch (XmlException e)
        {
            throw new SceneFileException(Path, e.LineNumber, e.Message);
        }
    }

    /// <summary>Starts to read an image, sound or model on a background thread. The pixels of an image are only decoded when it is drawn.</summary>
    public void BeginDecoding()
    {
        if (mDecoding == null && AssetReaders.IsSlow(this) && !IsLoaded)
            mDecoding = Task.Run(() => AssetReaders.Decode(this));
    }

    /// <summary>Returns the decoded content. Waits for the background thread if it has already started, or else decodes it now.</summary>
    public object Decode()
    {
        var begun = mDecoding;
        mDecoding = null;
        return begun != null ? begun.GetAwaiter().GetResult() : AssetReaders.Decode(this);
    }

    /// <summary>Returns the asset of this type from the cache or loads it. Null if the file can't provide that type.</summary>
    public Asset? Load(Type? kind)
    {
        if (AssetReaders.Choose(this, kind) is not { } exact)
            return null;
        foreach (var entry in mLoaded)
            if (entry.Kind == exact && entry.Find() is { } known)
                return known;
        mLoaded.RemoveAll(entry => entry.Find() == null);
        if (mIsReading && AssetReaders.IsSceneFormat(this))
            throw new FormatException($"{Path} leads back to itself");
        mIsReading = true;
        try
        {
            var asset = AssetReaders.Read(this, exact);
            mLoaded.Add(new Loaded(exact, asset));
            if (asset is SettingsAsset settings && !Library.IsChecking)
                settings.Enable();
            return asset;
        }
        finally
        {
            mIsReading = false;
        }
    }

    /// <summary>Turns the cache entries into weak references, so that assets are freed when nothing uses them any more.</summary>
    public void AllowUnloading()
    {
        mDecoding = null;
        mXml = null;
        foreach (var entry in mLoaded)
            entry.AllowUnloading();
    }

    public void DestroyAssets()
    {
        foreach (var entry in mLoaded)
            StageObject.Destroy(entry.Find());
        mLoaded.Clear();
        AllowUnloading();
    }

    private string ReadRoot()
    {
        try
        {
            using var reader = XmlReader.Create(
                new MemoryStream(Read()),
                new XmlReaderSettings { DtdProcessing = DtdProcessing.Ignore }
            );
            return reader.MoveToContent() == XmlNodeType.Element ? reader.Name : "";
        }
        catch (XmlException)
        {
            return "";
        }
    }

    private sealed class Loaded(Type kind, Asset asset)
    {
        private readonly WeakReference<Asset> mAsset = new(asset);
        private Asset? mHeld = asset;

        public Type Kind => kind;

        /// <summary>Returns the cached asset, or null if it has been destroyed or garbage collected.</summary>
        public Asset? Find()
        {
            if (!mAsset.TryGetTarget(out var found) || found.IsDestroyed)
                return null;
            return mHeld = found;
        }

        public void AllowUnloading() => mHeld = null;
    }
}
