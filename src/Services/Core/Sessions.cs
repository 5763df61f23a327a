namespace Zidaz.Services;

using System.Globalization;

/// <summary>Tokens: in lower case, as the game compares them.</summary>
public static class Sessions
{
    public static readonly string[] Steps =
    [
        """
            CREATE TABLE IF NOT EXISTS families (id INTEGER PRIMARY KEY, guid TEXT NOT NULL UNIQUE, created TEXT NOT NULL);
            CREATE TABLE IF NOT EXISTS children (id INTEGER PRIMARY KEY, family INTEGER NOT NULL REFERENCES families ON DELETE CASCADE, guid TEXT NOT NULL UNIQUE, created TEXT NOT NULL);
            CREATE TABLE IF NOT EXISTS tokens (token TEXT PRIMARY KEY, family INTEGER NOT NULL REFERENCES families ON DELETE CASCADE, child INTEGER REFERENCES children ON DELETE CASCADE, issued TEXT NOT NULL, replaced INTEGER NOT NULL DEFAULT 0);
            CREATE TABLE IF NOT EXISTS replies (token TEXT NOT NULL, ticks TEXT NOT NULL, signature TEXT NOT NULL, body TEXT NOT NULL, at TEXT NOT NULL, PRIMARY KEY (token, ticks, signature)) WITHOUT ROWID;
            """,
    ];

    /// <param name="orReplaced">Also one that a later login has replaced.</param>
    public static Session? Find(Database database, string token, bool orReplaced = false) =>
        database
            .Rows(
                row => new Session(token, row.GetInt64(0), row.IsDBNull(1) ? null : row.GetInt64(1)),
                "SELECT family, child FROM tokens WHERE token = @0 AND (replaced = 0 OR @1)",
                token.ToLowerInvariant(),
                orReplaced
            )
            .FirstOrDefault();

    /// <summary>Refuses who belongs to another family.</summary>
    public static long FindChild(Database database, long family, string? guid) =>
        database.Value<long?>(
            "SELECT id FROM children WHERE family = @0 AND guid = @1",
            family,
            guid?.ToLowerInvariant()
        ) ?? throw new CallException(403, "another family's child");

    /// <summary>A new token. An earlier one of the same person is told that the login is elsewhere now.</summary>
    public static string Issue(Database database, long family, long? child)
    {
        database.Execute(
            "DELETE FROM tokens WHERE replaced = 1 AND issued < @0",
            DateTime.UtcNow.AddDays(-30).ToString("O")
        );
        // As long as a call can be repeated, its answer is known.
        database.Execute(
            "DELETE FROM replies WHERE at < @0 AND token NOT IN (SELECT token FROM tokens)",
            DateTime.UtcNow.AddDays(-2).ToString("O")
        );
        // Its thirty days begin now: what has waited on a device since a login long ago still comes with it.
        database.Execute(
            "UPDATE tokens SET replaced = 1, issued = @2 WHERE family = @0 AND child IS @1 AND replaced = 0",
            family,
            child,
            Now
        );
        var token = Guid.NewGuid().ToString();
        database.Execute(
            "INSERT INTO tokens (token, family, child, issued) VALUES (@0, @1, @2, @3)",
            token,
            family,
            child,
            Now
        );
        return token;
    }

    public static string Now => DateTime.UtcNow.ToString("O");

    /// <summary>Reads what <see cref="Now"/> has written. If a damaged disk has spoilt it, it was long ago: nothing else is lost with it.</summary>
    public static DateTime Time(string text) =>
        DateTime.TryParse(text, CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind, out var time)
            ? time
            : DateTime.UnixEpoch;
}
