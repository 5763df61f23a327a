namespace Zidaz;

using System.Xml;
using System.Xml.Linq;

/// <summary>A file below the game's sources or in an archive, and the assets that were made of it.</summary>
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
        Ending = path[dot..].ToLowerInvariant();
        Folder = path[..name];
        Name = path[name..dot];
        // A room's scene is called like the room.
        if (Name == "scene" && name > 1)
            Name = path[(path.LastIndexOf('/', name - 2) + 1)..(name - 1)];
    }

    public FileSet Set { get; }

    /// <summary>From the project's root, with "/" between the parts.</summary>
    public string Path { get; }

    /// <summary>With "/" at the end.</summary>
    public string Folder { get; }

    /// <summary>Without folder and ending; a file "scene.xml" is named after its folder.</summary>
    public string Name { get; }

    /// <summary>".png", in small letters.</summary>
    public string Ending { get; }

    /// <summary>The name of the first element of an XML file; empty for all others.</summary>
    public string Root => mRoot ??= Ending == ".xml" ? ReadRoot() : "";

    /// <summary>True while another thread works on it.</summary>
    public bool IsDecoding => mDecoding != null && !Background.IsReady(mDecoding);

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
            throw new SceneFault(Path, e.LineNumber, e.Message);
        }
    }

    /// <summary>Has a picture, sound or model unpacked by another thread before it is needed.</summary>
    public void BeginDecoding()
    {
        if (mDecoding == null && AssetReaders.IsSlow(this) && !IsLoaded)
            mDecoding = Task.Run(() => AssetReaders.Decode(this));
    }

    /// <summary>The unpacked content, from the thread that began with it or now.</summary>
    public object Decode()
    {
        var begun = mDecoding;
        mDecoding = null;
        return begun != null ? begun.GetAwaiter().GetResult() : AssetReaders.Decode(this);
    }

    /// <summary>The one asset of a kind that this file gives; null if it gives none.</summary>
    public Asset? Load(Type? kind)
    {
        if (AssetReaders.Choose(this, kind) is not { } exact)
            return null;
        foreach (var entry in mLoaded)
            if (entry.Kind == exact && entry.Find() is { } known)
                return known;
        mLoaded.RemoveAll(entry => entry.Find() == null);
        if (mIsReading && AssetReaders.IsStated(this))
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

    /// <summary>From now on its assets live only as long as somebody uses them.</summary>
    public void LetGo()
    {
        mDecoding = null;
        mXml = null;
        foreach (var entry in mLoaded)
            entry.LetGo();
    }

    public void DestroyAssets()
    {
        foreach (var entry in mLoaded)
            StageObject.Destroy(entry.Find());
        mLoaded.Clear();
        LetGo();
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

        /// <summary>Null once it was destroyed or nobody used it any more.</summary>
        public Asset? Find()
        {
            if (!mAsset.TryGetTarget(out var found) || found.IsDestroyed)
                return null;
            return mHeld = found;
        }

        public void LetGo() => mHeld = null;
    }
}
