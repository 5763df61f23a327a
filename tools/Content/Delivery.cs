namespace Zidaz.Content;

/// <summary>
/// Assigns each file to an archive. Files are installed with the program unless their folder, or one above it, has a "delivery.xml":
/// <c>&lt;archive name="data/pets"/&gt;</c> (archive to download), <c>&lt;program archive="sound/*"/&gt;</c> (installed with the program,
/// but also found under the name of an archive; "*" is the file's name in lower case) or <c>&lt;files folder="data"/&gt;</c> (separate
/// files to download). <c>&lt;program folder="contentdata"/&gt;</c> installs files with the program and also offers them separately.
/// </summary>
internal sealed class Delivery
{
    public const string Program = "program";

    private const string Note = "delivery.xml";

    private readonly Dictionary<string, (string Element, string Place, string Folder)> mNotes = [];
    private readonly Dictionary<AssetFile, string> mPlaces = [];
    private readonly List<(string Archive, AssetFile File)> mLinks = [];
    private readonly SortedDictionary<string, SortedSet<string>> mDependencies = new(StringComparer.Ordinal);

    public Delivery(List<AssetFile> files)
    {
        foreach (var file in files)
            if (file.Path.EndsWith("/" + Note, StringComparison.Ordinal))
                mNotes[file.Folder] = Read(file);
        foreach (var file in files)
        {
            if (file.Path.EndsWith("/" + Note, StringComparison.Ordinal))
                continue;
            var (element, place, folder) = FindNote(file.Folder);
            var archive = place.Replace("*", file.Name.ToLowerInvariant());
            if (folder.Length > 0)
                LooseFiles.Add((folder + "/" + Path.GetFileName(file.Path), file));
            if (element != "files")
                mPlaces[file] = element == "program" ? Program : archive;
            if (element == "program" && archive.Length > 0)
                mLinks.Add((archive, file));
        }
    }

    /// <summary>Files to download separately, with their path in the output.</summary>
    public List<(string Path, AssetFile File)> LooseFiles { get; } = [];

    /// <summary>Archives with their files. A link refers to a file that is installed with the program.</summary>
    public IEnumerable<(string Name, IEnumerable<(AssetFile File, bool IsLink)> Files)> Archives =>
        mPlaces
            .Select(entry => (Archive: entry.Value, File: entry.Key, IsLink: false))
            .Concat(mLinks.Select(link => (link.Archive, link.File, IsLink: true)))
            .GroupBy(entry => entry.Archive, entry => (entry.File, entry.IsLink))
            .Select(group => (group.Key, group.AsEnumerable()))
            .OrderBy(archive => archive.Key, StringComparer.Ordinal);

    public IEnumerable<string> DependenciesOf(string archive) =>
        mDependencies.TryGetValue(archive, out var others) ? others : [];

    /// <summary>Returns the archive that holds a file, or "" if it is only delivered separately.</summary>
    public string PlaceOf(AssetFile file) => mPlaces.GetValueOrDefault(file, "");

    /// <summary>Records that a file refers to another one, so that its archive depends on the other file's archive.</summary>
    public void Refer(AssetFile from, AssetFile to)
    {
        if (
            !mPlaces.TryGetValue(from, out var user)
            || !mPlaces.TryGetValue(to, out var used)
            || used == Program
            || used == user
        )
            return;
        if (user == Program)
            throw new SceneFileException(
                from.Path,
                1,
                $"it comes with the program and can't use {to.Path}, which lies in the archive {used}"
            );
        if (Needs(used, user))
            throw new SceneFileException(
                from.Path,
                1,
                $"it uses {to.Path}, but the archive {used} already needs {user}"
            );
        if (!mDependencies.TryGetValue(user, out var others))
            mDependencies[user] = others = new(StringComparer.Ordinal);
        // The variant for the player's language is chosen when the archive is loaded.
        others.Add(used);
    }

    private bool Needs(string archive, string other) =>
        DependenciesOf(archive).Any(needed => needed == other || Needs(needed, other));

    private static (string, string, string) Read(AssetFile file)
    {
        var note = file.ReadXml();
        var element = note.Name.LocalName;
        var place = (string?)note.Attribute(element == "archive" ? "name" : "archive") ?? "";
        var folder = (string?)note.Attribute("folder") ?? "";
        if (place.Length + folder.Length == 0 || element is not ("archive" or "program" or "files"))
            throw SceneFileException.At(
                file,
                note,
                "write <archive name=\"data/pets\"/>, <program archive=\"sound/*\"/> or <files folder=\"data\"/>"
            );
        return (element, place, folder);
    }

    private (string Element, string Place, string Folder) FindNote(string folder)
    {
        for (var length = folder.Length; length > 0; length = folder.LastIndexOf('/', length - 2) + 1)
            if (mNotes.TryGetValue(folder[..length], out var note))
                return note;
        return ("archive", Program, "");
    }
}
