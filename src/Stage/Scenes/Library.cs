namespace Zidaz;

/// <summary>
/// Asset database: loads scenes, templates, settings, texts, images and sounds by name, ignoring case. Loaded assets
/// are cached and shared. Returns null for an unknown name, without logging.
/// </summary>
public static class Library
{
    private static List<FileSet>? mOwn;
    private static readonly List<FileSet> Archives = [];

    static Library() =>
        Stage.Resetting += () =>
        {
            foreach (var set in Opened())
                (set as IDisposable)?.Dispose();
            mOwn = null;
            Archives.Clear();
            IsChecking = false;
        };

    /// <summary>Raised with a file and the file that it refers to. The content build uses it to determine the dependencies of archives.</summary>
    internal static event Action<AssetFile, AssetFile>? Referred;

    /// <summary>Set by the content build: broken files throw exceptions, and images and sounds, already checked, aren't decoded.</summary>
    internal static bool IsChecking { get; set; }

    /// <summary>Loads an asset, such as a template, settings, text, sprite, texture or sound. Returns null if the name is unknown.</summary>
    public static T? Load<T>(string name)
        where T : Asset => (T?)Load(name, typeof(T));

    public static Asset? Load(string name, Type? kind = null)
    {
        // Decodes everything that the template needs in parallel.
        if (kind == typeof(Template) && Find(name, kind, null) is { IsLoaded: false } file)
            _ = new AssetDependencies(file);
        return Load(name, kind, null);
    }

    /// <summary>Loads all settings assets of this type.</summary>
    public static List<T> LoadAll<T>()
        where T : SettingsAsset =>
        [
            .. Sets()
                .SelectMany(set => set.Files)
                .Where(file =>
                    file.Root.Length > 0
                    && AssetReaders.Choose(file, null) is { } kind
                    && typeof(T).IsAssignableFrom(kind)
                )
                .Select(file => (T)file.Load(typeof(T))!),
        ];

    /// <summary>True if a scene with exactly this name is installed with the program or in an open archive.</summary>
    public static bool HasScene(string name) => FindScene(name) != null;

    /// <summary>Names of all scenes that are installed with the program or in an open archive.</summary>
    public static IReadOnlySet<string> SceneNames =>
        Sets().SelectMany(set => set.Files).Where(file => file.Root == "scene").Select(file => file.Name).ToHashSet();

    /// <summary>Replaces the installed content until the next reset. Used by tests and the content build.</summary>
    internal static void Use(params FileSet[] files) => mOwn = [.. files];

    internal static void Open(FileSet archive) => Archives.Add(archive);

    internal static void Close(FileSet archive) => Archives.Remove(archive);

    /// <summary>Turns the asset cache into weak references, so that unused assets can be garbage collected.</summary>
    internal static void AllowUnloading()
    {
        foreach (var set in Opened())
        foreach (var file in set.Files)
            file.AllowUnloading();
    }

    /// <summary>Loads an asset by name. If several files share it, the one nearest to the referring file wins, then the program's own.</summary>
    internal static Asset? Load(string name, Type? kind, AssetFile? near)
    {
        if (kind == typeof(Shader))
            return Shader.Find(name);
        if (kind == typeof(Font))
            return name == Font.Default.Name ? Font.Default : null;
        var file = Find(name, kind, near, Sets());
        if (near != null && file != null)
            Referred?.Invoke(near, file);
        return file?.Load(kind);
    }

    internal static AssetFile? Find(string name, Type? kind, AssetFile? near) => Find(name, kind, near, Sets());

    internal static AssetFile? Find(string name, Type? kind, AssetFile? near, IEnumerable<FileSet> sets)
    {
        if (kind == typeof(Asset))
            kind = null;
        var slash = name.LastIndexOf('/');
        var folder = name[..(slash + 1)];
        var bare = name[(slash + 1)..];
        var found = Choose(bare, "", folder, kind, near, sets);
        if (found != null || bare.LastIndexOf('.') is not (> 0 and var dot))
            return found;
        return Choose(bare[..dot], bare[dot..], folder, kind, near, sets);
    }

    /// <summary>Returns the installed file with this full path, or null.</summary>
    internal static AssetFile? FindOwn(string path) =>
        Own().Select(set => set.At(path)).FirstOrDefault(file => file != null);

    /// <summary>Returns a suggestion to append to the error message about an unknown name.</summary>
    internal static string Hint(string name, Type kind) =>
        Spelling.Hint(
            name,
            Sets()
                .SelectMany(set => set.Files)
                .Where(file => AssetReaders.Choose(file, kind) != null)
                .Select(file => file.Name)
                .Distinct()
        );

    /// <summary>Starts to load a scene from the open archives or the installed content.</summary>
    internal static ScenePreparation PrepareScene(string name) =>
        FindScene(name) is { } file ? new ScenePreparation(file) : ScenePreparation.Failed("there is no such scene");

    private static AssetFile? FindScene(string name)
    {
        foreach (var set in Sets())
        foreach (var file in set.Find(name))
            if (file.Root == "scene" && file.Name == name)
                return file;
        return null;
    }

    private static AssetFile? Choose(
        string name,
        string extension,
        string folder,
        Type? kind,
        AssetFile? near,
        IEnumerable<FileSet> sets
    )
    {
        AssetFile? best = null;
        var nearest = -1;
        foreach (var set in sets)
        {
            foreach (var file in set.Find(name))
            {
                if (extension.Length > 0 && !file.Extension.Equals(extension, StringComparison.OrdinalIgnoreCase))
                    continue;
                if (folder.Length > 0 && !LiesIn(file, folder))
                    continue;
                var common = near == null ? 0 : CommonFolders(file.Folder, near.Folder);
                if (common <= nearest || AssetReaders.Choose(file, kind) == null)
                    continue;
                best = file;
                nearest = common;
            }
        }
        return best;
    }

    /// <summary>True if the folder matches the end of the file's folder ("art/"), or the name of its archive.</summary>
    private static bool LiesIn(AssetFile file, string folder) =>
        ("/" + file.Folder).EndsWith("/" + folder, StringComparison.OrdinalIgnoreCase)
        || (file.Set.Name + "/").Equals(folder, StringComparison.OrdinalIgnoreCase);

    private static int CommonFolders(string a, string b)
    {
        var count = 0;
        for (var i = 0; i < Math.Min(a.Length, b.Length) && a[i] == b[i]; i++)
            if (a[i] == '/')
                count++;
        return count;
    }

    private static IEnumerable<FileSet> Sets() => Own().Concat(Archives);

    private static List<FileSet> Own() =>
        mOwn ??=
            ContentFolder.Path.Length == 0
                ? []
                : [new ArchiveFile(Path.Combine(ContentFolder.Path, ContentFolder.ProgramArchive))];

    private static IEnumerable<FileSet> Opened() => (mOwn ?? []).Concat(Archives);
}
