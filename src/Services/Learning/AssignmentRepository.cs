namespace Zidaz.Services;

using Microsoft.Data.Sqlite;

/// <summary>Repository of assignments: lessons that parents give their children, with the games that each child has completed.</summary>
internal sealed class AssignmentRepository(Database database)
{
    // Assignments have no family of their own, since a guest's child may move to another one.
    public const string Table = """
        CREATE TABLE assignments (number INTEGER PRIMARY KEY, id TEXT NOT NULL UNIQUE, standard TEXT NOT NULL, section TEXT NOT NULL);
        CREATE TABLE assigned (assignment TEXT NOT NULL REFERENCES assignments (id) ON DELETE CASCADE, child INTEGER NOT NULL REFERENCES children ON DELETE CASCADE,
            started TEXT, done TEXT, games TEXT NOT NULL DEFAULT '', PRIMARY KEY (assignment, child)) WITHOUT ROWID;
        """;

    private const string Columns =
        "SELECT a.id, a.standard, a.section, g.started, g.done FROM assignments a JOIN assigned g ON g.assignment = a.id JOIN children c ON c.id = g.child ";

    public List<UserAssignment> Of(long child) =>
        database.Rows(Read, Columns + "WHERE c.id = @0 ORDER BY a.number", child);

    /// <summary>Finds an assignment by its id; null if it belongs to another family.</summary>
    public UserAssignment? Find(string? id, long family) =>
        database.Rows(Read, Columns + "WHERE a.id = @0 AND c.family = @1", id, family).FirstOrDefault();

    /// <summary>Returns the id of a child's unfinished assignment for a lesson, or null.</summary>
    public string? FindOpen(string standard, long child) =>
        database.Value<string>(
            "SELECT a.id FROM assignments a JOIN assigned g ON g.assignment = a.id WHERE a.standard = @0 AND g.child = @1 AND g.done IS NULL",
            standard,
            child
        );

    public string Add(string standard, string section, IEnumerable<long> children)
    {
        var id = Guid.NewGuid().ToString();
        database.Execute("INSERT INTO assignments (id, standard, section) VALUES (@0, @1, @2)", id, standard, section);
        SetChildren(id, children);
        return id;
    }

    /// <summary>Sets which children have the assignment. The others lose their progress; without any children it is deleted.</summary>
    public void SetChildren(string id, IEnumerable<long> children)
    {
        var wanted = children.ToHashSet();
        foreach (
            var child in database.Rows(row => row.GetInt64(0), "SELECT child FROM assigned WHERE assignment = @0", id)
        )
            if (!wanted.Remove(child))
                database.Execute("DELETE FROM assigned WHERE assignment = @0 AND child = @1", id, child);
        foreach (var child in wanted)
            database.Execute("INSERT INTO assigned (assignment, child) VALUES (@0, @1)", id, child);
        database.Execute("DELETE FROM assignments WHERE id NOT IN (SELECT assignment FROM assigned)");
    }

    /// <summary>Records that a child has played a game of an assignment. Does nothing if the parents have withdrawn it.</summary>
    public void RecordPlay(string? id, long child, string? game, bool isDone, Func<string, List<string>> gamesOf)
    {
        if (
            database.Execute(
                "UPDATE assigned SET started = COALESCE(started, @2) WHERE assignment = @0 AND child = @1",
                id,
                child,
                database.Now
            ) == 0
            || !isDone
        )
            return;
        var games = gamesOf(database.Value<string>("SELECT standard FROM assignments WHERE id = @0", id)!);
        if (!games.Contains(game ?? ""))
            return;
        HashSet<string> done = [.. StateOf(id, child).Games, game!];
        database.Execute(
            "UPDATE assigned SET games = @2, done = COALESCE(done, @3) WHERE assignment = @0 AND child = @1",
            id,
            child,
            string.Join(' ', done),
            games.TrueForAll(done.Contains) ? database.Now : null
        );
    }

    /// <summary>Returns whether a child has completed the assignment, and which of its games.</summary>
    public (bool IsDone, string[] Games) StateOf(string? id, long child) =>
        database
            .Rows(
                row => (!row.IsDBNull(0), row.GetString(1).Split(' ', StringSplitOptions.RemoveEmptyEntries)),
                "SELECT done, games FROM assigned WHERE assignment = @0 AND child = @1",
                id,
                child
            )
            .FirstOrDefault((false, []));

    private UserAssignment Read(SqliteDataReader row) =>
        new()
        {
            Id = row.GetString(0),
            Standard = row.GetString(1),
            ClassSection = row.GetString(2),
            StartDate = Time(row, 3),
            CompletedDate = Time(row, 4),
            Completed = !row.IsDBNull(4),
            Students = database.Rows(
                child => child.GetString(0),
                "SELECT c.guid FROM assigned g JOIN children c ON c.id = g.child WHERE g.assignment = @0 ORDER BY c.id",
                row.GetString(0)
            ),
        };

    private static DateTime? Time(SqliteDataReader row, int column) =>
        row.IsDBNull(column) ? null : Sessions.ParseTime(row.GetString(column));
}
