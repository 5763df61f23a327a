namespace DEZidaz;

/// <summary>Resource addresses. They start with a macro for the type of content ("RS_DATA/…"), resolved at download time.</summary>
public static partial class ResourceManager
{
    public const string CONTENT_DATA_FOLDER = "contentdata";
    public const string DATA_FOLDER = "data";
    public const string SCENE_FOLDER = "scene";
    public const string SOUND_FOLDER = "sound";
    public const string MOVIE_FOLDER = "movies";

    private const string Root = "RS_ROOT";
    private const string Content = "RS_CONTENT";
    private const string Data = "RS_DATA";
    private const string SceneWord = "RS_SCENE";
    private const string Shared = "RS_SHARED";
    private const string SoundWord = "RS_SOUND";
    private const string Movies = "RS_MOVIES";
    private const string App = "RS_APP";

    private static readonly string[] Macros = [Root, Content, Data, SceneWord, Shared, SoundWord, Movies, App];
    private static readonly string[] ArchiveEndings = [".korvane", ".kelbox"];

    private static readonly (string Folder, string Macro)[] Folders =
    [
        (CONTENT_DATA_FOLDER, Content),
        (DATA_FOLDER, Data),
        (SCENE_FOLDER, SceneWord),
        ("shareddata", Data),
        (SOUND_FOLDER, SoundWord),
        (MOVIE_FOLDER, Movies),
    ];

    /// <summary>Normalizes an address, which can be written in several ways. The file name of an archive becomes lower case.</summary>
    public static string FormatBundleURL(string inURL)
    {
        foreach (var (folder, macro) in Folders)
        {
            if (!inURL.StartsWith(folder + "/", StringComparison.Ordinal))
                continue;
            inURL = macro + inURL[folder.Length..];
            break;
        }
        foreach (var ending in ArchiveEndings)
        {
            var dot = inURL.LastIndexOf(ending, StringComparison.Ordinal);
            if (dot < 0)
                continue;
            var name = dot == 0 ? 0 : inURL.LastIndexOf('/', dot - 1) + 1;
            return inURL[..name] + inURL[name..dot].ToLowerInvariant() + inURL[(dot + ending.Length)..];
        }
        return inURL;
    }

    /// <summary>Resolves an address to its location, which is either on a mirror or within the program.</summary>
    public static string ParseURL(string inURL, bool useLocalAsset = false)
    {
        var address = FormatBundleURL(inURL);
        var macro = Array.Find(Macros, word => address.StartsWith(word, StringComparison.Ordinal));
        if (macro == null || ProductConfig.pInstance is not { } config)
            return address;
        var location = macro switch
        {
            Root => useLocalAsset ? config.GetLocalRootURL(address) : config.GetRootURL(address),
            Content => useLocalAsset ? config.GetLocalContentDataURL(address) : config.GetContentDataURL(address),
            SceneWord => useLocalAsset ? config.GetLocalSceneURL(address) : config.GetSceneURL(address),
            SoundWord => useLocalAsset ? config.GetLocalSoundURL(address) : config.GetSoundURL(address),
            Movies => useLocalAsset ? config.GetLocalMoviesURL(address) : config.GetMoviesURL(address),
            App => config.AppURL ?? "",
            _ => useLocalAsset ? config.GetLocalDataURL(address) : config.GetDataURL(address),
        };
        return address.Replace(macro, location);
    }

    /// <summary>Returns the address for the transport layer, which on mobile devices resolves the macro itself.</summary>
    public static string ResolveURL(string? inURL)
    {
        if (string.IsNullOrEmpty(inURL))
        {
            ZVDebug.LogError("ERROR: ResolveURL URL is null");
            return "";
        }
        if (
            inURL.StartsWith("file://", StringComparison.Ordinal)
            || inURL.StartsWith("http://", StringComparison.Ordinal)
        )
            return inURL;
        if (ProductConfig.pInstance == null)
            ProductConfig.Init();
        return Platform.IsMobile() ? FormatBundleURL(inURL) : ParseURL(inURL);
    }

    /// <summary>Returns the name that an archive has in the manifests.</summary>
    public static string GetManifestBundleName(string inURL) =>
        FormatBundleURL(inURL)
            .Replace(Content, CONTENT_DATA_FOLDER)
            .Replace(Data, DATA_FOLDER)
            .Replace(SceneWord, SCENE_FOLDER)
            .Replace(Shared, DATA_FOLDER)
            .Replace(SoundWord, SOUND_FOLDER)
            .Replace(Movies, MOVIE_FOLDER);

    public static bool Compare(string a, string b) => FormatBundleURL(a) == FormatBundleURL(b);

    /// <summary>Archives have no extension; all other resources have one.</summary>
    public static bool IsBundle(string name) => !name.Contains('.');
}
