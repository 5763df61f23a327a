namespace Zidaz.Content;

using System.Text;

/// <summary>
/// Generates the settings of all mini-games ("MiniGamesConfig" for each grade) and their picture words ("words") from the tables of the
/// curriculum, and reports what is missing for the games that occur in lessons.
/// </summary>
internal sealed class GameTables : FileSet
{
    private const string Folder = "content/curriculum/";
    private const string Games = Folder + "games.tsv";
    private const string Lessons = Folder + "lessons.tsv";

    /// <summary>
    /// Category of the lessons in which children dress their avatar. It isn't in categories.tsv, as these can't be chosen by themselves.
    /// </summary>
    private const string OwnLook = "Avatar Creator";

    private static readonly (string Letter, string Name)[] Grades =
    [
        ("P", "Preschool"),
        ("K", "Kindergarten"),
        ("1", "First"),
        ("2", "Second"),
    ];
    private static readonly string[] Kinds =
    [
        "find",
        "show",
        "sort",
        "pair",
        "order",
        "spell",
        "trace",
        "story",
        "page",
        "chart",
        "none",
    ];

    /// <summary>Number of leading columns that form the key of a row, where it isn't one. Tables with 0 may repeat rows.</summary>
    private static readonly Dictionary<string, int> KeyColumns = new()
    {
        ["film-scenes.tsv"] = 0,
        ["groups.tsv"] = 2,
        ["hatch-pieces.tsv"] = 2,
        ["jigsaw.tsv"] = 2,
        ["lessons.tsv"] = 4,
        ["levels.tsv"] = 3,
        ["outlines.tsv"] = 2,
        ["pages.tsv"] = 4,
        ["payouts.tsv"] = 2,
        ["puzzles.tsv"] = 2,
        ["sequences.tsv"] = 0,
        ["stories.tsv"] = 5,
        ["tangram.tsv"] = 2,
    };

    /// <summary>Columns of words.tsv that the games need, in the order in which PictureWord reads them.</summary>
    private static readonly string[] WordColumns = ["word", "first", "last", "rhyme", "category"];

    private readonly Dictionary<AssetFile, string> mMade = [];
    private readonly List<AssetFile> mSources;

    public GameTables(List<AssetFile> sources)
    {
        mSources = sources;
        var games = Read(Games);
        if (games.Count == 0)
            return;
        var lessons = Read(Lessons);
        foreach (var (letter, grade) in Grades)
        {
            var entries = games
                .Where(game => game["grades"].Contains(letter))
                .Select(game =>
                    $"""<_MiniGamesInfo _Name="{game["game"]}"><_GameData _Scene="{SceneOf(game)}" _Icon="game%3A{game["game"]}.png" _GameID="{FindElsewhere(lessons, game["game"], letter)}"/></_MiniGamesInfo>"""
                );
            Make(
                $"src/Games/MiniGamesConfig_{grade}.xml",
                $"<MiniGamesConfig>{string.Concat(entries)}</MiniGamesConfig>"
            );
        }
        var words = Read(Folder + "words.tsv")
            .Where(word => word["picture"] == "yes")
            .Select(word => string.Join('\t', WordColumns.Select(column => word[column])));
        Make("src/Games/words.tsv", string.Join('\n', words));
    }

    public override string Name => "";

    public override byte[] Read(AssetFile file) => Encoding.UTF8.GetBytes(mMade[file]);

    /// <summary>Returns the errors in the tables. Games without a scene aren't checked for completeness, since lessons skip them.</summary>
    public IEnumerable<SceneFileException> Check()
    {
        var voices = Read("content/voices/lines.tsv").Select(line => line["key"]).ToHashSet();
        foreach (
            var fault in mSources
                .Where(file => file.Path.EndsWith(".tsv", StringComparison.Ordinal))
                .SelectMany(file => FindDoubles(file.Path).Concat(FindUnknownVoices(file.Path, voices)))
        )
            yield return fault;
        var scenes = mSources.Where(file => file.Root == "scene").Select(file => file.Name).ToHashSet();
        var games = Read(Games).ToLookup(game => game["game"]);
        var categories = Read(Folder + "categories.tsv")
            .Select(category => category["name"])
            .Append(OwnLook)
            .ToHashSet();
        var lessons = Read(Lessons);
        foreach (var lesson in lessons)
        {
            var name = lesson["game"];
            if (!games.Contains(name))
                yield return lesson.Fault($"games.tsv has no game {name}");
            else if (!games[name].First()["grades"].Contains(lesson["grade"]))
                yield return lesson.Fault(
                    $"{name} isn't for the grade {lesson["grade"]}: games.tsv says {games[name].First()["grades"]}"
                );
        }
        foreach (var fault in FindUnknownPictures())
            yield return fault;
        foreach (
            var game in lessons
                .Select(lesson => lesson["game"])
                .Distinct()
                .SelectMany(name => games[name].Take(1))
                .Where(game => scenes.Contains(SceneOf(game)))
        )
        {
            var name = game["game"];
            var voice = "game-name-" + game["game"].ToLowerInvariant();
            if (!Kinds.Contains(game["kind"]))
                yield return game.Fault($"{name} needs a kind: {string.Join(", ", Kinds)}");
            if (!categories.Contains(game["category"]))
                yield return game.Fault($"{name} needs a category of categories.tsv");
            if (game["icon"].Length == 0)
                yield return game.Fault($"{name} needs an icon");
            if (!voices.Contains(voice))
                yield return game.Fault(
                    $"{name} needs a line {voice} in content/voices/lines.tsv, which says what it is called"
                );
            foreach (var column in new[] { "rounds", "questions", "right", "wrong" })
                if (!IsNumber(game[column]))
                    yield return game.Fault(
                        $"{name} needs {column}: one number, or four for the grades, such as 2/2/3/3"
                    );
        }
    }

    /// <summary>Finds duplicate keys, which occur when two branches that changed the same row are merged.</summary>
    private IEnumerable<SceneFileException> FindDoubles(string path)
    {
        var columns = KeyColumns.GetValueOrDefault(Path.GetFileName(path), 1);
        return from same in Read(path).GroupBy(row => string.Join(' ', row.Cells.Take(columns)))
            where columns > 0
            from row in same.Skip(1)
            select row.Fault($"{same.Key} has a row already, in line {same.First().Line}");
    }

    private IEnumerable<SceneFileException> FindUnknownVoices(string path, HashSet<string> voices) =>
        from row in Read(path)
        let voice = row["voice"]
        where voice.Length > 0 && !voices.Contains(voice)
        select row.Fault($"content/voices/lines.tsv has no line {voice}{Spelling.Hint(voice, voices)}");

    private static string SceneOf(Row game) => game["scene"] is { Length: > 0 } scene ? scene : game["game"];

    /// <summary>Returns the ID of the game in another grade's lessons, or "" if this grade has it itself or none does.</summary>
    private static string FindElsewhere(List<Row> lessons, string game, string grade)
    {
        var places = lessons.FindAll(lesson => lesson["game"] == game);
        if (places.Count == 0 || places.Exists(lesson => lesson["grade"] == grade))
            return "";
        var maps = lessons.Select(lesson => lesson["map"]).Distinct().ToList();
        return $"{places[0]["grade"]}-{maps.IndexOf(places[0]["map"]) + 1}-{places[0]["lesson"]}-{places[0]["order"]}";
    }

    /// <summary>True for one number ("3"), four for the grades ("2/2/3/3"), or one for each round ("4,3").</summary>
    private static bool IsNumber(string cell) =>
        cell.Split('/') is { Length: 1 or 4 } grades
        && Array.TrueForAll(grades, grade => grade.Split(',').All(number => int.TryParse(number, out _)));

    /// <summary>
    /// Finds misspelled picture words in the groups and sequences. Written words ("=cat"), conditions ("?rhyme=at") and cards that the home
    /// server draws ("dots:3") have no file.
    /// </summary>
    private IEnumerable<SceneFileException> FindUnknownPictures()
    {
        var pictures = mSources
            .Where(file => file.Path.StartsWith("content/pictures/words/", StringComparison.Ordinal))
            .Select(file => file.Name)
            .ToHashSet();
        return from row in Read(Folder + "groups.tsv").Concat(Read(Folder + "sequences.tsv"))
            from thing in $"{row["show"]} {row["members"]} {row["items"]}".Split(' ')
            where thing.Length > 0 && thing.IndexOfAny(['=', '?', ':', '{']) < 0
            // "3*duck" shows several.
            let word = thing.Split('*')[^1]
            where !pictures.Contains(word)
            select row.Fault($"there is no picture {word}{Spelling.Hint(word, pictures)}");
    }

    private void Make(string path, string text)
    {
        var file = new AssetFile(this, path);
        mMade[file] = text;
        Add(file);
    }

    private List<Row> Read(string path)
    {
        if (mSources.Find(file => file.Path == path) is not { } file)
            return [];
        var lines = Encoding.UTF8.GetString(file.Read()).Split('\n');
        var columns = lines[0].TrimEnd('\r').Split('\t');
        return
        [
            .. lines
                .Select((line, index) => new Row(path, index + 1, columns, line.TrimEnd('\r').Split('\t')))
                .Skip(1)
                .Where(row => row[columns[0]].Length > 0),
        ];
    }

    private sealed record Row(string Path, int Line, string[] Columns, string[] Cells)
    {
        /// <summary>Returns "" for a missing cell.</summary>
        public string this[string column] =>
            Array.IndexOf(Columns, column) is >= 0 and var index && index < Cells.Length ? Cells[index] : "";

        public SceneFileException Fault(string what) => new(Path, Line, what);
    }
}
