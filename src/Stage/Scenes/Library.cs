namespace Zidaz;

/// <summary>
/// What comes with the program: scenes, templates, settings, texts, pictures and sounds, by bare name in any letter case.
/// An unknown name gives null without a log line.
/// </summary>
public static class Library
{
    private static readonly List<FileSet> Own = [];
    private static readonly List<FileSet> Archives = [];

    static Library() => Stage.Resetting += () =>
    {
        Own.Clear();
        Archives.Clear();
    };

    /// <summary>A broken file throws instead of giving a stand-in; the content build sets it.</summary>
    internal static bool IsStrict { get; set; }

    /// <summary>A template, a settings asset (derived kinds included), a text, sprite, texture, sound …</summary>
    public static T? Load<T>(string name) where T : Asset => (T?)Load(name, typeof(T));

    public static Asset? Load(string name, Type? kind = null) => Load(name, kind, null);

    /// <summary>Whether a scene of this exact name is there, with the program or in an open archive.</summary>
    public static bool HasScene(string name) => FindScene(name) != null;

    /// <summary>Reads files as they lie in a folder of sources, besides what is there already.</summary>
    internal static void Add(FileSet files) => OwnFiles().Add(files);

    /// <summary>Of several files with the name the one nearest to the file that asks, then the program's own.</summary>
    internal static Asset? Load(string name, Type? kind, AssetFile? near)
    {
        if (kind == typeof(Shader)) return Shader.Find(name);
        if (kind == typeof(Font)) return name == Font.Default.Name ? Font.Default : null;
        return Find(name, kind, near)?.Load(kind);
    }

    internal static AssetFile? Find(string name, Type? kind, AssetFile? near)
    {
        if (kind == typeof(Asset)) kind = null;
        var slash = name.LastIndexOf('/');
        var (folder, bare) = (name[..(slash + 1)], name[(slash + 1)..]);
        var found = Choose(bare, "", folder, kind, near);
        if (found != null || bare.LastIndexOf('.') is not (> 0 and var dot)) return found;
        return Choose(bare[..dot], bare[dot..], folder, kind, near);
    }

    /// <summary>What a complaint about an unknown name adds.</summary>
    internal static string Hint(string name, Type kind) => Spelling.Hint(name,
        Sets().SelectMany(set => set.Files).Where(file => AssetReaders.Choose(file, kind) != null).Select(file => file.Name).Distinct());

    /// <summary>Finds the scene in the open archives or among the program's own and reads it.</summary>
    internal static ScenePreparation PrepareScene(string name) => FindScene(name) is { } file
        ? new ScenePreparation(file) : ScenePreparation.Failed("there is no such scene");

    private static AssetFile? FindScene(string name)
    {
        foreach (var set in Sets())
            foreach (var file in set.Find(name))
                if (file.Root == "scene" && file.Name == name) return file;
        return null;
    }

    private static AssetFile? Choose(string name, string ending, string folder, Type? kind, AssetFile? near)
    {
        AssetFile? best = null;
        var nearest = -1;
        foreach (var set in Sets())
        {
            foreach (var file in set.Find(name))
            {
                if (ending.Length > 0 && !file.Ending.Equals(ending, StringComparison.OrdinalIgnoreCase)) continue;
                if (folder.Length > 0 && !LiesIn(file, folder)) continue;
                var common = near == null ? 0 : CommonFolders(file.Folder, near.Folder);
                if (common <= nearest || AssetReaders.Choose(file, kind) == null) continue;
                (best, nearest) = (file, common);
            }
        }
        return best;
    }

    /// <summary>"art/" is the end of its folder or the name of its archive.</summary>
    private static bool LiesIn(AssetFile file, string folder) =>
        ("/" + file.Folder).EndsWith("/" + folder, StringComparison.OrdinalIgnoreCase) || (file.Set.Name + "/").Equals(folder, StringComparison.OrdinalIgnoreCase);

    private static int CommonFolders(string a, string b)
    {
        var count = 0;
        for (var i = 0; i < Math.Min(a.Length, b.Length) && a[i] == b[i]; i++)
            if (a[i] == '/') count++;
        return count;
    }

    private static IEnumerable<FileSet> Sets() => OwnFiles().Concat(Archives);

    private static List<FileSet> OwnFiles()
    {
        if (Own.Count > 0 || SourceFolder.FindProject() is not { } root) return Own;
        Own.Add(new SourceFolder(root, "src/Game"));
        Own.Add(new SourceFolder(root, "content"));
        return Own;
    }
}
