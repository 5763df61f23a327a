namespace Zidaz.Services;

using System.Text.Json;

/// <summary>Loads and caches the tables in content/curriculum, which define what the game teaches.</summary>
internal sealed class Curriculum(string folder)
{
    public const string Grades = "PK12";

    private readonly Dictionary<string, TableRow[]> mTables = [];

    /// <summary>Returns the letter of a grade from the name of its product: "K" for "Kindergarten".</summary>
    public static string GradeOf(string product) =>
        product switch
        {
            "Preschool" => "P",
            "Kindergarten" => "K",
            "First" => "1",
            "Second" => "2",
            _ => throw new CallException(404, $"no product {product}"),
        };

    public static string FolderOf(HomeServerOptions options) => Path.Combine(options.ContentFolder, "data/curriculum");

    public TableRow[] Table(string name)
    {
        lock (mTables)
            return mTables.TryGetValue(name, out var rows)
                ? rows
                : mTables[name] = TableRow.Read(Path.Combine(folder, name + ".tsv"));
    }

    /// <summary>Returns the strokes of a letter or digit as SVG paths, in units of the typeface; empty for any other character.</summary>
    public List<string> StrokesOf(string sign)
    {
        using var file = JsonDocument.Parse(File.ReadAllText(Path.Combine(folder, "strokes.json")));
        return file.RootElement.GetProperty("glyphs").TryGetProperty(sign, out var strokes)
            ? [.. strokes.EnumerateArray().Select(stroke => stroke.GetString()!)]
            : [];
    }

    public IEnumerable<TableRow> Rows(string table, string column, string value) =>
        Table(table).Where(row => row[column] == value);

    public TableRow? Find(string table, string column, string value) => Rows(table, column, value).FirstOrDefault();

    /// <summary>
    /// Returns the pages that a game has for a skill. Its general ones for the grade are added when a child plays it again, and if there are
    /// no others.
    /// </summary>
    public TableRow[] Pages(string game, string grade, string skill = "", bool isAgain = false)
    {
        var pages = Rows("pages", "game", game)
            .Where(page => page["grades"].Contains(grade))
            .ToLookup(page => page["skill"]);
        return
        [
            .. pages[skill].Concat(isAgain || !pages.Contains(skill) ? pages[""] : []).DistinctBy(page => page["page"]),
        ];
    }

    public TableRow Topic(string skill) =>
        Find("topics", "skill", skill) ?? throw new ArgumentException($"no topic {skill}");

    /// <summary>Returns the row of a game category or a subject.</summary>
    public TableRow Category(string name) =>
        Find("categories", "name", name) ?? throw new ArgumentException($"no category {name}");

    /// <summary>Returns the rules for a game's questions, as far as its type doesn't set them.</summary>
    public TableRow QuestionRules(string game) => Find("deals", "game", game) ?? Find("deals", "game", "others")!;

    public TableRow Game(string name) => Find("games", "game", name) ?? throw new ArgumentException($"no game {name}");
}
