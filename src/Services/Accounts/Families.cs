namespace Zidaz.Services;

using System.Globalization;
using Microsoft.Data.Sqlite;

/// <summary>Accounts and their children.</summary>
internal sealed class Families(Database database)
{
    public const int MostChildren = 6;

    public static readonly string[] Steps =
    [
        """
        CREATE TABLE IF NOT EXISTS accounts (family INTEGER PRIMARY KEY REFERENCES families ON DELETE CASCADE, email TEXT UNIQUE COLLATE NOCASE, hash TEXT,
            spare TEXT, spare_until TEXT, first TEXT, last TEXT, locale TEXT, guest TEXT UNIQUE, agreed TEXT, mails INTEGER NOT NULL DEFAULT 0);
        CREATE TABLE IF NOT EXISTS players (child INTEGER PRIMARY KEY REFERENCES children ON DELETE CASCADE, name TEXT NOT NULL, first TEXT, last TEXT, birth TEXT, gender INTEGER NOT NULL DEFAULT 0, age INTEGER);
        CREATE TABLE IF NOT EXISTS attempts (kind TEXT NOT NULL, name TEXT NOT NULL, at TEXT NOT NULL);
        """,
    ];

    private const string FamilyColumns = "SELECT f.id, f.guid, a.email, a.hash, a.first, a.last, a.locale, a.guest, a.agreed FROM families f JOIN accounts a ON a.family = f.id ";
    private const string ChildColumns = "SELECT c.id, c.family, c.guid, p.name, p.first, p.last, p.birth, p.gender, p.age, c.created FROM children c JOIN players p ON p.child = c.id ";

    private const string Guesses = "login";
    private const int MostGuesses = 10;
    private static readonly TimeSpan Watched = TimeSpan.FromMinutes(15);

    public Family? ByEmail(string email) => Find("WHERE a.email = @0", email.Trim());

    public Family? ByGuestName(string name) => Find("WHERE a.guest = @0", name);

    public Family? ById(long id) => Find("WHERE f.id = @0", id);

    public List<Child> ChildrenOf(long family) => database.Rows(ReadChild, ChildColumns + "WHERE c.family = @0 ORDER BY c.id", family);

    public Child? ChildById(long id) => database.Rows(ReadChild, ChildColumns + "WHERE c.id = @0", id).FirstOrDefault();

    public long Add(string? email, string? password, string? locale, string? guestName, bool agreed)
    {
        database.Execute("INSERT INTO families (guid, created) VALUES (@0, @1)", Guid.NewGuid().ToString(), Sessions.Now);
        var id = database.LastId;
        database.Execute("INSERT INTO accounts (family, email, hash, locale, guest, agreed) VALUES (@0, @1, @2, @3, @4, @5)",
            id, email?.Trim(), password == null ? null : Passwords.Hash(password), locale, guestName, agreed ? Sessions.Now : null);
        return id;
    }

    /// <summary>The guest of a device becomes a parent's account and keeps its child with all that it has.</summary>
    public void Register(long guest, string email, string password, string? locale) =>
        database.Execute("UPDATE accounts SET email = @1, hash = @2, locale = @3, guest = NULL, agreed = @4 WHERE family = @0", guest, email.Trim(), Passwords.Hash(password), locale, Sessions.Now);

    public long AddChild(long family, string name, DateTime? birth, Gender gender, int? age)
    {
        database.Execute("INSERT INTO children (family, guid, created) VALUES (@0, @1, @2)", family, Guid.NewGuid().ToString(), Sessions.Now);
        var id = database.LastId;
        database.Execute("INSERT INTO players (child, name, birth, gender, age) VALUES (@0, @1, @2, @3, @4)", id, name.Trim(), Day(birth), (int)gender, age);
        return id;
    }

    public void ChangeChild(long child, string name, DateTime? birth, Gender gender, int? age) =>
        database.Execute("UPDATE players SET name = @1, birth = COALESCE(@2, birth), gender = CASE WHEN @3 = 0 THEN gender ELSE @3 END, age = COALESCE(@4, age) WHERE child = @0",
            child, name.Trim(), Day(birth), (int)gender, age);

    public void Agree(long family) => database.Execute("UPDATE accounts SET agreed = @1 WHERE family = @0", family, Sessions.Now);

    /// <summary>Compares a password. After too many wrong ones not even the right one counts for a while.</summary>
    public (MembershipUserStatus Status, Family? Family) Check(string email, string password)
    {
        if (TriesTooOften(Guesses, email, MostGuesses, Watched)) return (MembershipUserStatus.LoginAttemptsTooMany, null);
        var family = ByEmail(email);
        if (family != null && (Passwords.Fits(password, family.Hash) || FitsSpare(family.Id, password)))
        {
            database.Execute("DELETE FROM attempts WHERE kind = @0 AND name = @1", Guesses, Plain(email));
            return (MembershipUserStatus.Success, family);
        }
        NoteAttempt(Guesses, email);
        return (family == null ? MembershipUserStatus.InvalidUserName : MembershipUserStatus.InvalidPassword, null);
    }

    /// <summary>Whether too much was tried for a name lately.</summary>
    public bool TriesTooOften(string kind, string name, int most, TimeSpan within)
    {
        database.Execute("DELETE FROM attempts WHERE at < @0", DateTime.UtcNow.AddDays(-1).ToString("O"));
        return database.Value<int>("SELECT COUNT(*) FROM attempts WHERE kind = @0 AND name = @1 AND at > @2", kind, Plain(name), (DateTime.UtcNow - within).ToString("O")) >= most;
    }

    public void NoteAttempt(string kind, string name) => database.Execute("INSERT INTO attempts VALUES (@0, @1, @2)", kind, Plain(name), Sessions.Now);

    public static Gender ReadGender(string? text) => text?.ToLowerInvariant() switch { "boy" or "male" or "1" => Gender.Male, "girl" or "female" or "2" => Gender.Female, _ => Gender.Unknown };

    private bool FitsSpare(long family, string password) =>
        Passwords.Fits(password, database.Value<string>("SELECT spare FROM accounts WHERE family = @0 AND spare_until > @1", family, Sessions.Now));

    private static string? Day(DateTime? date) => date is { Year: > 1 } day ? day.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture) : null;

    // Other blanks or capitals give no further tries.
    private static string Plain(string name) => name.Trim().ToLowerInvariant();

    private static string? Text(SqliteDataReader row, int column) => row.IsDBNull(column) ? null : row.GetString(column);

    private static Child ReadChild(SqliteDataReader row) => new(row.GetInt64(0), row.GetInt64(1), row.GetString(2), row.GetString(3), Text(row, 4), Text(row, 5),
        Text(row, 6) is { } birth ? DateTime.Parse(birth, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal) : null,
        (Gender)row.GetInt32(7), row.IsDBNull(8) ? null : row.GetInt32(8),
        DateTime.Parse(row.GetString(9), CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind));

    private Family? Find(string where, object value) => database.Rows(row => new Family(row.GetInt64(0), row.GetString(1), Text(row, 2), Text(row, 3), Text(row, 4), Text(row, 5), Text(row, 6), Text(row, 7), !row.IsDBNull(8)),
        FamilyColumns + where, value).FirstOrDefault();
}
