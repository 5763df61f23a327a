namespace Zidaz;

using System.Xml;
using System.Xml.Linq;

/// <summary>A file below the game's sources or in an archive, and the assets that were made of it.</summary>
internal sealed class AssetFile
{
    private readonly List<(Type Kind, Asset Asset)> mLoaded = [];
    private string? mRoot;

    public AssetFile(FileSet set, string path, string? root = null)
    {
        (Set, Path, mRoot) = (set, path, root);
        var name = path.LastIndexOf('/') + 1;
        var dot = path.LastIndexOf('.');
        if (dot < name) dot = path.Length;
        Ending = path[dot..].ToLowerInvariant();
        Folder = path[..name];
        Name = path[name..dot];
        // A room's scene is called like the room.
        if (Name == "scene" && name > 1) Name = path[(path.LastIndexOf('/', name - 2) + 1)..(name - 1)];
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

    public byte[] Read() => Set.Read(this);

    public XElement ReadXml()
    {
        try
        {
            using var reader = new StreamReader(new MemoryStream(Read()));
            return XDocument.Load(reader, LoadOptions.SetLineInfo).Root!;
        }
        catch (XmlException e) { throw new SceneFault(Path, e.LineNumber, e.Message); }
    }

    /// <summary>The one asset of a kind that this file gives; null if it gives none.</summary>
    public Asset? Load(Type? kind)
    {
        if (AssetReaders.Choose(this, kind) is not { } exact) return null;
        foreach (var (known, loaded) in mLoaded)
            if (known == exact && loaded != null) return loaded;
        mLoaded.RemoveAll(entry => entry.Asset == null);
        var asset = AssetReaders.Read(this, exact);
        mLoaded.Add((exact, asset));
        if (asset is SettingsAsset settings) settings.Enable();
        return asset;
    }

    private string ReadRoot()
    {
        try
        {
            using var reader = XmlReader.Create(new MemoryStream(Read()), new XmlReaderSettings { DtdProcessing = DtdProcessing.Ignore });
            return reader.MoveToContent() == XmlNodeType.Element ? reader.Name : "";
        }
        catch (XmlException) { return ""; }
    }
}
