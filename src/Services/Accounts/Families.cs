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
        """
            CREATE TABLE devices (hash TEXT PRIMARY KEY, family INTEGER NOT NULL REFERENCES families ON DELETE CASCADE, created TEXT NOT NULL) WITHOUT ROWID;
            CREATE TABLE former_guests (guest TEXT PRIMARY KEY, family INTEGER NOT NULL REFERENCES families ON DELETE CASCADE) WITHOUT ROWID;
            """,
        "ALTER TABLE players ADD COLUMN grade INTEGER;",
    ];

    private const string FamilyColumns =
        "SELECT f.id, f.guid, a.email, a.hash, a.first, a.last, a.locale, a.guest, a.agreed FROM families f JOIN accounts a ON a.family = f.id ";
    private const string ChildColumns =
        "SELECT c.id, c.family, c.guid, p.name, p.first, p.last, p.birth, p.gender, p.age, c.created, p.grade FROM children c JOIN players p ON p.child = c.id ";

    private const string Guesses = "login";
    private const int MostGuesses = 10;
    private static readonly TimeSpan Watched = TimeSpan.FromMinutes(15);

    public Family? ByEmail(string email) => Find("WHERE a.email = @0", email.Trim());

    public Family? ByGuestName(string name) => Find("WHERE a.guest = @0", name);

    /// <summary>The family that a guest has become or joined.</summary>
    public Family? ByFormerGuest(string name) =>
        Find("JOIN former_guests g ON g.family = f.id WHERE g.guest = @0", name);

    public Family? ById(long id) => Find("WHERE f.id = @0", id);

    public List<Child> ChildrenOf(long family) =>
        database.Rows(ReadChild, ChildColumns + "WHERE c.family = @0 ORDER BY c.id", family);

    public Child? ChildById(long id) => database.Rows(ReadChild, ChildColumns + "WHERE c.id = @0", id).FirstOrDefault();

    public long Add(string? email, string? password, string? locale, string? guestName, bool agreed)
    {
        database.Execute(
            "INSERT INTO families (guid, created) VALUES (@0, @1)",
            Guid.NewGuid().ToString(),
            Sessions.Now
        );
        var id = database.LastId;
        database.Execute(
            "INSERT INTO accounts (family, email, hash, locale, guest, agreed) VALUES (@0, @1, @2, @3, @4, @5)",
            id,
            email?.Trim(),
            password == null ? null : Passwords.Hash(password),
            locale,
            guestName,
            agreed ? Sessions.Now : null
        );
        return id;
    }

    /// <summary>The guest of a device becomes a parent's account and keeps its child with all that it has.</summary>
    public void Register(Family guest, string email, string password, string? locale)
    {
        RememberGuest(guest, guest.Id);
        database.Execute(
            "UPDATE accounts SET email = @1, hash = @2, locale = @3, guest = NULL, agreed = @4 WHERE family = @0",
            guest.Id,
            email.Trim(),
            Passwords.Hash(password),
            locale,
            Sessions.Now
        );
    }

    /// <summary>The guest's children move into another family with all that they have. False if there is no room for them all.</summary>
    public bool Adopt(long family, Family guest)
    {
        var siblings = ChildrenOf(family);
        var children = ChildrenOf(guest.Id);
        if (siblings.Count + children.Count > MostChildren)
            return false;
        var names = siblings.ConvertAll(child => child.Name);
        foreach (var child in children)
        {
            var name = child.Name.StartsWith(guest.GuestName!, StringComparison.Ordinal) ? "Guest" : child.Name;
            if (names.Contains(name, StringComparer.OrdinalIgnoreCase))
                name = Registration.Suggest(name, names).Suggestion![0];
            names.Add(name);
            Move(child, family);
            database.Execute("UPDATE players SET name = @1 WHERE child = @0", child.Id, name);
        }
        Dissolve(guest, family);
        return true;
    }

    public void Move(Child child, long family)
    {
        database.Execute("UPDATE tokens SET family = @1 WHERE child = @0", child.Id, family);
        database.Execute("UPDATE children SET family = @1 WHERE id = @0", child.Id, family);
    }

    /// <summary>An account whose children have moved out. What its grown-up has seen already counts in the new one, too.</summary>
    public void Dissolve(Family guest, long family)
    {
        RememberGuest(guest, family);
        database.Execute(
            "UPDATE OR IGNORE pairs SET owner = (SELECT guid FROM families WHERE id = @1) WHERE owner = @0",
            guest.Guid,
            family
        );
        database.Execute("DELETE FROM families WHERE id = @0", guest.Id);
    }

    /// <summary>A new password closes the account on all other devices.</summary>
    public void ChangePassword(long family, string password, string token)
    {
        database.Execute(
            "UPDATE accounts SET hash = @1, spare = NULL WHERE family = @0",
            family,
            Passwords.Hash(password)
        );
        database.Execute("DELETE FROM devices WHERE family = @0", family);
        database.Execute(
            "UPDATE tokens SET replaced = 1 WHERE family = @0 AND child IS NULL AND token <> @1",
            family,
            token
        );
    }

    /// <summary>A password of chance with which one device logs this parent in. Only its hash stays here.</summary>
    public string RememberDevice(long family)
    {
        var password = DevicePassword.Invent();
        database.Execute(
            "INSERT INTO devices VALUES (@0, @1, @2)",
            Passwords.HashOfChance(password),
            family,
            Sessions.Now
        );
        return password;
    }

    public void ForgetDevice(string password) =>
        database.Execute("DELETE FROM devices WHERE hash = @0", Passwords.HashOfChance(password));

    public long AddChild(long family, string name, DateTime? birth, Gender gender, int? age, Grade? grade)
    {
        database.Execute(
            "INSERT INTO children (family, guid, created) VALUES (@0, @1, @2)",
            family,
            Guid.NewGuid().ToString(),
            Sessions.Now
        );
        var id = database.LastId;
        database.Execute(
            "INSERT INTO players (child, name, birth, gender, age, grade) VALUES (@0, @1, @2, @3, @4, @5)",
            id,
            name.Trim(),
            Day(birth),
            (int)gender,
            age,
            (int?)grade
        );
        return id;
    }

    /// <summary>What isn't given stays.</summary>
    public void ChangeChild(long child, string name, DateTime? birth, Gender? gender, int? age, Grade? grade) =>
        database.Execute(
            "UPDATE players SET name = @1, birth = COALESCE(@2, birth), gender = COALESCE(@3, gender), age = COALESCE(@4, age), grade = COALESCE(@5, grade) WHERE child = @0",
            child,
            name.Trim(),
            Day(birth),
            (int?)gender,
            age,
            (int?)grade
        );

    public void Agree(long family) =>
        database.Execute("UPDATE accounts SET agreed = @1 WHERE family = @0", family, Sessions.Now);

    /// <summary>A login by the device's own password, or by the one that a grown-up types.</summary>
    public (MembershipUserStatus Status, Family? Family) LogIn(string email, string password)
    {
        if (!DevicePassword.IsOne(password))
            return Check(email, password);
        // The device's own says enough: a damaged disk may have spoilt the address.
        var known = Find("JOIN devices d ON d.family = f.id WHERE d.hash = @0", Passwords.HashOfChance(password));
        return known != null ? (MembershipUserStatus.Success, known) : (MembershipUserStatus.InvalidPassword, null);
    }

    /// <summary>Creates a one-time recovery password. The account's own password stays valid until this one is used.</summary>
    public string LendPassword(long family)
    {
        var password = MailedPassword.Invent();
        // An earlier one that was used but never replaced by a new password ends here.
        database.Execute(
            "UPDATE accounts SET hash = NULLIF(hash, spare), spare = @1, spare_until = @2 WHERE family = @0",
            family,
            Passwords.Hash(password),
            (DateTime.UtcNow + MailedPassword.Validity).ToString("O")
        );
        return password;
    }

    /// <summary>Compares a password. After too many wrong ones not even the right one counts for a while.</summary>
    /// <param name="choosesAnother">True when a new password is being set: a used recovery password still counts for that.</param>
    public (MembershipUserStatus Status, Family? Family) Check(
        string email,
        string password,
        bool choosesAnother = false
    )
    {
        if (TriesTooOften(Guesses, email, MostGuesses, Watched))
            return (MembershipUserStatus.LoginAttemptsTooMany, null);
        var family = ByEmail(email);
        if (family != null && Fits(family, password, choosesAnother))
        {
            database.Execute("DELETE FROM attempts WHERE kind = @0 AND name = @1", Guesses, Plain(email));
            if (Passwords.IsOld(family.Hash))
                database.Execute(
                    "UPDATE accounts SET hash = @1 WHERE family = @0 AND hash = @2",
                    family.Id,
                    Passwords.Hash(password),
                    family.Hash
                );
            return (MembershipUserStatus.Success, family);
        }
        NoteAttempt(Guesses, email);
        return (family == null ? MembershipUserStatus.InvalidUserName : MembershipUserStatus.InvalidPassword, null);
    }

    /// <summary>Whether too much was tried for a name lately.</summary>
    public bool TriesTooOften(string kind, string name, int most, TimeSpan within)
    {
        database.Execute("DELETE FROM attempts WHERE at < @0", DateTime.UtcNow.AddDays(-1).ToString("O"));
        return database.Value<int>(
                "SELECT COUNT(*) FROM attempts WHERE kind = @0 AND name = @1 AND at BETWEEN @2 AND @3",
                kind,
                Plain(name),
                (DateTime.UtcNow - within).ToString("O"),
                Sessions.Now
            ) >= most;
    }

    public void NoteAttempt(string kind, string name) =>
        database.Execute("INSERT INTO attempts VALUES (@0, @1, @2)", kind, Plain(name), Sessions.Now);

    public static Gender ReadGender(string? text) =>
        text?.ToLowerInvariant() switch
        {
            "boy" or "male" or "1" => Gender.Male,
            "girl" or "female" or "2" => Gender.Female,
            _ => Gender.Unknown,
        };

    // A used recovery password is in both columns, hash and spare, until a new password is set.
    private bool Fits(Family family, string password, bool choosesAnother)
    {
        var isUsed = database.Value<bool>("SELECT hash = spare FROM accounts WHERE family = @0", family.Id);
        if (!isUsed && Passwords.Fits(password, family.Hash))
            return true;
        var spare = database.Value<string>(
            "SELECT spare FROM accounts WHERE family = @0 AND spare_until BETWEEN @1 AND @2",
            family.Id,
            Sessions.Now,
            (DateTime.UtcNow + MailedPassword.Validity).ToString("O")
        );
        if (isUsed && !choosesAnother || !Passwords.Fits(password, spare))
            return false;
        database.Execute("UPDATE accounts SET hash = spare WHERE family = @0", family.Id);
        return true;
    }

    private void RememberGuest(Family guest, long family) =>
        database.Execute("INSERT OR REPLACE INTO former_guests VALUES (@0, @1)", guest.GuestName, family);

    private static string? Day(DateTime? date) =>
        date is { Year: > 1 } day ? day.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture) : null;

    // Other blanks or capitals give no further tries.
    private static string Plain(string name) => name.Trim().ToLowerInvariant();

    private static string? Text(SqliteDataReader row, int column) =>
        row.IsDBNull(column) ? null : row.GetString(column);

    // One wrong bit makes a number that stands for nothing and fits into no reply.
    private static T? Entry<T>(SqliteDataReader row, int column)
        where T : struct, Enum =>
        Enum.TryParse<T>(Text(row, column), out var entry) && Enum.IsDefined(entry) ? entry : null;

    private static Child ReadChild(SqliteDataReader row) =>
        new(
            row.GetInt64(0),
            row.GetInt64(1),
            row.GetString(2),
            row.GetString(3),
            Text(row, 4),
            Text(row, 5),
            DateTime.TryParse(
                Text(row, 6),
                CultureInfo.InvariantCulture,
                DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal,
                out var birth
            )
                ? birth
                : null,
            Entry<Gender>(row, 7) ?? Gender.Unknown,
            row.IsDBNull(8) ? null : (int)Math.Clamp(row.GetInt64(8), 0, 99),
            Sessions.Time(row.GetString(9)),
            Entry<Grade>(row, 10)
        );

    private Family? Find(string where, object value) =>
        database
            .Rows(
                row => new Family(
                    row.GetInt64(0),
                    row.GetString(1),
                    Text(row, 2),
                    Text(row, 3),
                    Text(row, 4),
                    Text(row, 5),
                    Text(row, 6),
                    Text(row, 7),
                    !row.IsDBNull(8)
                ),
                FamilyColumns + where,
                value
            )
            .FirstOrDefault();
}
