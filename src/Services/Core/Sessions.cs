namespace Zidaz.Services;

using System.Globalization;

/// <summary>Issues and looks up session tokens. They are in lower case, since the game compares them that way.</summary>
public static class Sessions
{
    public static readonly string[] Migrations =
    [
        """
            CREATE TABLE IF NOT EXISTS families (id INTEGER PRIMARY KEY, guid TEXT NOT NULL UNIQUE, created TEXT NOT NULL);
            CREATE TABLE IF NOT EXISTS children (id INTEGER PRIMARY KEY, family INTEGER NOT NULL REFERENCES families ON DELETE CASCADE, guid TEXT NOT NULL UNIQUE, created TEXT NOT NULL);
            CREATE TABLE IF NOT EXISTS tokens (token TEXT PRIMARY KEY, family INTEGER NOT NULL REFERENCES families ON DELETE CASCADE, child INTEGER REFERENCES children ON DELETE CASCADE, issued TEXT NOT NULL, replaced INTEGER NOT NULL DEFAULT 0);
            CREATE TABLE IF NOT EXISTS replies (token TEXT NOT NULL, ticks TEXT NOT NULL, signature TEXT NOT NULL, body TEXT NOT NULL, at TEXT NOT NULL, PRIMARY KEY (token, ticks, signature)) WITHOUT ROWID;
            """,
    ];

    /// <summary>Returns the session of a token, or null if the token isn't valid.</summary>
    /// <param name="acceptReplaced">True to accept a token that a later login has replaced, too.</param>
    public static Session? Find(Database database, string token, bool acceptReplaced = false) =>
        database
            .Rows(
                row => new Session(token, row.GetInt64(0), row.IsDBNull(1) ? null : row.GetInt64(1)),
                "SELECT family, child FROM tokens WHERE token = @0 AND (replaced = 0 OR @1)",
                token.ToLowerInvariant(),
                acceptReplaced
            )
            .FirstOrDefault();

    /// <summary>Returns a child's id. Throws 403 if it belongs to another family.</summary>
    public static long FindChild(Database database, long family, string? guid) =>
        database.Value<long?>(
            "SELECT id FROM children WHERE family = @0 AND guid = @1",
            family,
            guid?.ToLowerInvariant()
        ) ?? throw new CallException(403, "another family's child");

    /// <summary>Issues a new token, and marks the person's earlier one as replaced, so that the other device is told.</summary>
    public static string Issue(Database database, long family, long? child)
    {
        database.Execute("DELETE FROM tokens WHERE replaced = 1 AND issued < @0", database.Now.AddDays(-30));
        // Replies are stored for as long as their call can be retried.
        database.Execute(
            "DELETE FROM replies WHERE at < @0 AND token NOT IN (SELECT token FROM tokens)",
            database.Now.AddDays(-2)
        );
        // The 30 days of the old token start now, so that calls queued on a device since an old login are still accepted.
        database.Execute(
            "UPDATE tokens SET replaced = 1, issued = @2 WHERE family = @0 AND child IS @1 AND replaced = 0",
            family,
            child,
            database.Now
        );
        var token = Guid.NewGuid().ToString();
        database.Execute(
            "INSERT INTO tokens (token, family, child, issued) VALUES (@0, @1, @2, @3)",
            token,
            family,
            child,
            database.Now
        );
        return token;
    }

    /// <summary>Parses a stored time. A corrupted one counts as long ago, so that the row stays readable.</summary>
    public static DateTime ParseTime(string text) =>
        DateTime.TryParse(text, CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind, out var time)
            ? time
            : DateTime.UnixEpoch;
}
