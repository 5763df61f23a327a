namespace Zidaz.Services;

using System.Globalization;
using Microsoft.Data.Sqlite;

/// <summary>Repository of family accounts and children's profiles: logins, password hashes, guests and remembered devices.</summary>
internal sealed class FamilyRepository(Database database)
{
    public const int MaxChildren = 6;

    public static readonly string[] Migrations =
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

    private const string LoginAttempts = "login";
    private const int MaxLoginAttempts = 10;
    private static readonly TimeSpan LoginAttemptWindow = TimeSpan.FromMinutes(15);

    public Family? ByEmail(string email) => Find("WHERE a.email = @0", email.Trim());

    public Family? ByGuestName(string name) => Find("WHERE a.guest = @0", name);

    /// <summary>Returns the family that a guest account was turned into or merged with.</summary>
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
            database.Now
        );
        var id = database.LastInsertId;
        database.Execute(
            "INSERT INTO accounts (family, email, hash, locale, guest, agreed) VALUES (@0, @1, @2, @3, @4, @5)",
            id,
            email?.Trim(),
            password == null ? null : PasswordHasher.Hash(password),
            locale,
            guestName,
            agreed ? database.Now : null
        );
        return id;
    }

    /// <summary>Turns a device's guest account into a registered account. Its child keeps all progress.</summary>
    public void Register(Family guest, string email, string password, string? locale)
    {
        RecordFormerGuest(guest, guest.Id);
        database.Execute(
            "UPDATE accounts SET email = @1, hash = @2, locale = @3, guest = NULL, agreed = @4 WHERE family = @0",
            guest.Id,
            email.Trim(),
            PasswordHasher.Hash(password),
            locale,
            database.Now
        );
    }

    /// <summary>Moves a guest's children, with all their progress, into another family. Returns false if it would have too many.</summary>
    public bool MergeGuest(long family, Family guest)
    {
        var siblings = ChildrenOf(family);
        var children = ChildrenOf(guest.Id);
        if (siblings.Count + children.Count > MaxChildren)
            return false;
        var names = siblings.ConvertAll(child => child.Name);
        foreach (var child in children)
        {
            var name = child.Name.StartsWith(guest.GuestName!, StringComparison.Ordinal) ? "Guest" : child.Name;
            if (names.Contains(name, StringComparer.OrdinalIgnoreCase))
                name = RegistrationRules.SuggestNames(name, names).Suggestion![0];
            names.Add(name);
            MoveChild(child, family);
            database.Execute("UPDATE players SET name = @1 WHERE child = @0", child.Id, name);
        }
        DeleteGuest(guest, family);
        return true;
    }

    public void MoveChild(Child child, long family)
    {
        database.Execute("UPDATE tokens SET family = @1 WHERE child = @0", child.Id, family);
        database.Execute("UPDATE children SET family = @1 WHERE id = @0", child.Id, family);
    }

    /// <summary>Deletes a guest account whose children have moved out. Its own key-value records move to the new family.</summary>
    public void DeleteGuest(Family guest, long family)
    {
        RecordFormerGuest(guest, family);
        database.Execute(
            "UPDATE OR IGNORE pairs SET owner = (SELECT guid FROM families WHERE id = @1) WHERE owner = @0",
            guest.Guid,
            family
        );
        database.Execute("DELETE FROM families WHERE id = @0", guest.Id);
    }

    /// <summary>Changes the password and logs the parent out on all other devices.</summary>
    public void ChangePassword(long family, string password, string token)
    {
        database.Execute(
            "UPDATE accounts SET hash = @1, spare = NULL WHERE family = @0",
            family,
            PasswordHasher.Hash(password)
        );
        database.Execute("DELETE FROM devices WHERE family = @0", family);
        database.Execute(
            "UPDATE tokens SET replaced = 1 WHERE family = @0 AND child IS NULL AND token <> @1",
            family,
            token
        );
    }

    /// <summary>Creates a random device password, with which one device can log this parent in. Only its hash is stored.</summary>
    public string RememberDevice(long family)
    {
        var password = DevicePassword.Invent();
        database.Execute(
            "INSERT INTO devices (hash, family, created) VALUES (@0, @1, @2)",
            PasswordHasher.HashDevicePassword(password),
            family,
            database.Now
        );
        return password;
    }

    public void ForgetDevice(string password) =>
        database.Execute("DELETE FROM devices WHERE hash = @0", PasswordHasher.HashDevicePassword(password));

    public long AddChild(long family, string name, DateTime? birth, Gender gender, int? age, Grade? grade)
    {
        database.Execute(
            "INSERT INTO children (family, guid, created) VALUES (@0, @1, @2)",
            family,
            Guid.NewGuid().ToString(),
            database.Now
        );
        var id = database.LastInsertId;
        database.Execute(
            "INSERT INTO players (child, name, birth, gender, age, grade) VALUES (@0, @1, @2, @3, @4, @5)",
            id,
            name.Trim(),
            FormatDate(birth),
            (int)gender,
            age,
            (int?)grade
        );
        return id;
    }

    /// <summary>Updates a child's profile. Values that are null stay unchanged.</summary>
    public void ChangeChild(long child, string name, DateTime? birth, Gender? gender, int? age, Grade? grade) =>
        database.Execute(
            "UPDATE players SET name = @1, birth = COALESCE(@2, birth), gender = COALESCE(@3, gender), age = COALESCE(@4, age), grade = COALESCE(@5, grade) WHERE child = @0",
            child,
            name.Trim(),
            FormatDate(birth),
            (int?)gender,
            age,
            (int?)grade
        );

    public void AcceptTerms(long family) =>
        database.Execute("UPDATE accounts SET agreed = @1 WHERE family = @0", family, database.Now);

    /// <summary>Logs a parent in with a typed password, or with the random one that a remembered device keeps.</summary>
    public (MembershipUserStatus Status, Family? Family) LogIn(string email, string password)
    {
        if (!DevicePassword.IsOne(password))
            return CheckPassword(email, password);
        // A device password identifies the family by itself: disk corruption may have damaged the email address.
        var known = Find(
            "JOIN devices d ON d.family = f.id WHERE d.hash = @0",
            PasswordHasher.HashDevicePassword(password)
        );
        return known != null ? (MembershipUserStatus.Success, known) : (MembershipUserStatus.InvalidPassword, null);
    }

    /// <summary>Creates a one-time recovery password. The account's own password stays valid until this one is used.</summary>
    public string CreateRecoveryPassword(long family)
    {
        var password = MailedPassword.Invent();
        // An earlier one that was used but never replaced by a new password ends here.
        database.Execute(
            "UPDATE accounts SET hash = NULLIF(hash, spare), spare = @1, spare_until = @2 WHERE family = @0",
            family,
            PasswordHasher.Hash(password),
            database.Now + MailedPassword.Validity
        );
        return password;
    }

    /// <summary>Checks a typed password. Rate-limited: after too many wrong attempts, only a recovery password is accepted for a while.</summary>
    /// <param name="changesPassword">True when a new password is being set: a used recovery password still counts for that.</param>
    public (MembershipUserStatus Status, Family? Family) CheckPassword(
        string email,
        string password,
        bool changesPassword = false
    )
    {
        // A recovery password is needed most after too many wrong attempts, and can't be guessed.
        if (
            !MailedPassword.IsOne(password) && IsRateLimited(LoginAttempts, email, MaxLoginAttempts, LoginAttemptWindow)
        )
            return (MembershipUserStatus.LoginAttemptsTooMany, null);
        var family = ByEmail(email);
        if (family != null && VerifyPassword(family, password, changesPassword))
        {
            database.Execute("DELETE FROM attempts WHERE kind = @0 AND name = @1", LoginAttempts, Normalise(email));
            if (PasswordHasher.NeedsRehash(family.Hash))
                database.Execute(
                    "UPDATE accounts SET hash = @1 WHERE family = @0 AND hash = @2",
                    family.Id,
                    PasswordHasher.Hash(password),
                    family.Hash
                );
            return (MembershipUserStatus.Success, family);
        }
        RecordAttempt(LoginAttempts, email);
        return (family == null ? MembershipUserStatus.InvalidUserName : MembershipUserStatus.InvalidPassword, null);
    }

    /// <summary>Rate limit: true if this name has used up its attempts within the given time.</summary>
    public bool IsRateLimited(string kind, string name, int most, TimeSpan within)
    {
        database.Execute("DELETE FROM attempts WHERE at < @0", database.Now.AddDays(-1));
        return database.Value<int>(
                "SELECT COUNT(*) FROM attempts WHERE kind = @0 AND name = @1 AND at BETWEEN @2 AND @3",
                kind,
                Normalise(name),
                database.Now - within,
                database.Now
            ) >= most;
    }

    public void RecordAttempt(string kind, string name) =>
        database.Execute(
            "INSERT INTO attempts (kind, name, at) VALUES (@0, @1, @2)",
            kind,
            Normalise(name),
            database.Now
        );

    public static Gender ParseGender(string? text) =>
        text?.ToLowerInvariant() switch
        {
            "boy" or "male" or "1" => Gender.Male,
            "girl" or "female" or "2" => Gender.Female,
            _ => Gender.Unknown,
        };

    // A used recovery password is in both columns, hash and spare, until a new password is set.
    private bool VerifyPassword(Family family, string password, bool changesPassword)
    {
        var isUsed = database.Value<bool>("SELECT hash = spare FROM accounts WHERE family = @0", family.Id);
        if (!isUsed && PasswordHasher.Verify(password, family.Hash))
            return true;
        var spare = database.Value<string>(
            "SELECT spare FROM accounts WHERE family = @0 AND spare_until BETWEEN @1 AND @2",
            family.Id,
            database.Now,
            database.Now + MailedPassword.Validity
        );
        if (isUsed && !changesPassword || !PasswordHasher.Verify(password, spare))
            return false;
        database.Execute("UPDATE accounts SET hash = spare WHERE family = @0", family.Id);
        return true;
    }

    private void RecordFormerGuest(Family guest, long family) =>
        database.Execute(
            "INSERT OR REPLACE INTO former_guests (guest, family) VALUES (@0, @1)",
            guest.GuestName,
            family
        );

    private static string? FormatDate(DateTime? date) =>
        date is { Year: > 1 } day ? day.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture) : null;

    // Normalizes a name, so that extra spaces or capitals don't get around the rate limit.
    private static string Normalise(string name) => name.Trim().ToLowerInvariant();

    private static string? ReadText(SqliteDataReader row, int column) =>
        row.IsDBNull(column) ? null : row.GetString(column);

    // Reads an enum column. Returns null if corruption has left a number that the enum doesn't define.
    private static T? ReadEnum<T>(SqliteDataReader row, int column)
        where T : struct, Enum =>
        Enum.TryParse<T>(ReadText(row, column), out var entry) && Enum.IsDefined(entry) ? entry : null;

    private static Child ReadChild(SqliteDataReader row) =>
        new(
            row.GetInt64(0),
            row.GetInt64(1),
            row.GetString(2),
            row.GetString(3),
            ReadText(row, 4),
            ReadText(row, 5),
            DateTime.TryParse(
                ReadText(row, 6),
                CultureInfo.InvariantCulture,
                DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal,
                out var birth
            )
                ? birth
                : null,
            ReadEnum<Gender>(row, 7) ?? Gender.Unknown,
            row.IsDBNull(8) ? null : (int)Math.Clamp(row.GetInt64(8), 0, 99),
            Sessions.ParseTime(row.GetString(9)),
            ReadEnum<Grade>(row, 10)
        );

    private Family? Find(string where, object value) =>
        database
            .Rows(
                row => new Family(
                    row.GetInt64(0),
                    row.GetString(1),
                    ReadText(row, 2),
                    ReadText(row, 3),
                    ReadText(row, 4),
                    ReadText(row, 5),
                    ReadText(row, 6),
                    ReadText(row, 7),
                    !row.IsDBNull(8)
                ),
                FamilyColumns + where,
                value
            )
            .FirstOrDefault();
}
