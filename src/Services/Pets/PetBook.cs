namespace Zidaz.Services;

using System.Globalization;
using DEZidaz.Pet;

/// <summary>
/// The pets of all children. Who is selected or set free stands in columns of its own and changes only by the calls for that: a save that
/// was on its way meanwhile doesn't change it back.
/// </summary>
internal sealed class PetBook(Database database)
{
    public const string Table = """
        CREATE TABLE IF NOT EXISTS pets (id INTEGER PRIMARY KEY AUTOINCREMENT, owner TEXT NOT NULL, entity TEXT NOT NULL UNIQUE, type INTEGER NOT NULL,
            selected INTEGER NOT NULL DEFAULT 0, released INTEGER NOT NULL DEFAULT 0, points INTEGER NOT NULL DEFAULT 0, record TEXT NOT NULL, created TEXT NOT NULL, changed TEXT NOT NULL);
        CREATE INDEX IF NOT EXISTS pets_of_owner ON pets (owner);
        CREATE TRIGGER IF NOT EXISTS pets_of_child AFTER DELETE ON children BEGIN DELETE FROM pets WHERE owner = old.guid; END;
        """;

    private const int LongestName = 40;
    private const string Columns =
        "SELECT id, owner, entity, type, selected, released, record, created, changed FROM pets WHERE ";

    /// <summary>None if there are none: then the reply is empty.</summary>
    public RaisedPetData[]? Find(string owner, Predicate<RaisedPetData> isWanted)
    {
        var pets = database.Rows(Read, Columns + "owner = @0 ORDER BY id", owner).FindAll(isWanted);
        return pets.Count > 0 ? [.. pets] : null;
    }

    /// <summary>An egg in the hand, unless more is known of it.</summary>
    public RaisedPetData Create(string owner, RaisedPetRequest request)
    {
        var pet = request.RaisedPetData ?? new RaisedPetData();
        pet.PetTypeID = request.PetTypeID;
        pet.EntityID = Guid.NewGuid();
        if (RaisedPetData.FindStateByName(pet.GrowthState?.Name) == RaisedPetStage.NONE)
            pet.GrowthState = new RaisedPetGrowthState
            {
                GrowthStateID = (int)RaisedPetStage.EGGINHAND,
                Name = nameof(RaisedPetStage.EGGINHAND),
                PetTypeID = pet.PetTypeID,
                Order = (int)RaisedPetStage.EGGINHAND,
            };
        database.Execute(
            "INSERT INTO pets (owner, entity, type, record, created, changed) VALUES (@0, @1, @2, @3, @4, @4)",
            owner,
            $"{pet.EntityID}",
            pet.PetTypeID,
            Write(pet),
            Sessions.Now
        );
        var id = (int)database.LastId;
        if (request.SetAsSelectedPet == true)
            Select(owner, id, request.UnSelectOtherPets == true);
        return database.Rows(Read, Columns + "id = @0", id)[0];
    }

    public RaisedPetSetResult Check(string owner, RaisedPetData pet)
    {
        if (database.Value<int>("SELECT COUNT(*) FROM pets WHERE owner = @0 AND id = @1", owner, pet.RaisedPetID) == 0)
            return RaisedPetSetResult.Invalid;
        return IsName(pet.Name) ? RaisedPetSetResult.Success : RaisedPetSetResult.InvalidPetName;
    }

    /// <summary>Replaces the record, but keeps attributes that the new one doesn't mention: only changed ones are sent.</summary>
    public void Save(RaisedPetData pet)
    {
        var old = database.Rows(Read, Columns + "id = @0", pet.RaisedPetID).FirstOrDefault()?.Attributes ?? [];
        var changed = pet.Attributes ?? [];
        pet.Attributes =
        [
            .. old.Where(kept => !Array.Exists(changed, attribute => attribute.Key == kept.Key)),
            .. changed,
        ];
        database.Execute(
            "UPDATE pets SET type = @1, record = @2, changed = @3 WHERE id = @0",
            pet.RaisedPetID,
            pet.PetTypeID,
            Write(pet),
            Sessions.Now
        );
    }

    public bool Select(string owner, int id, bool alone)
    {
        if (database.Execute("UPDATE pets SET selected = 1 WHERE owner = @0 AND id = @1", owner, id) == 0)
            return false;
        if (alone)
            database.Execute("UPDATE pets SET selected = 0 WHERE owner = @0 AND id <> @1", owner, id);
        return true;
    }

    public bool Release(string owner, int id) =>
        database.Execute("UPDATE pets SET released = 1, selected = 0 WHERE owner = @0 AND id = @1", owner, id) > 0;

    /// <summary>Whose pet it is; none for no pet of the family.</summary>
    public string? OwnerOf(long family, string entity) =>
        database.Value<string>(
            "SELECT p.owner FROM pets p JOIN children c ON c.guid = p.owner WHERE c.family = @0 AND p.entity = @1",
            family,
            entity
        );

    public UserAchievementInfo[] StandingsOf(string owner) => Standings("owner = @0", owner);

    public UserAchievementInfo[] StandingOf(string entity) => Standings("entity = @0", entity);

    /// <summary>False for somebody else's pet.</summary>
    public bool AddPoints(string owner, Guid? entity, int points) =>
        database.Execute(
            "UPDATE pets SET points = points + @2 WHERE owner = @0 AND entity = @1",
            owner,
            $"{entity}",
            points
        ) > 0;

    /// <summary>Gives rank points to the pet that is with the child.</summary>
    public void Teach(string owner, int points) =>
        database.Execute("UPDATE pets SET points = points + @1 WHERE owner = @0 AND selected = 1", owner, points);

    private UserAchievementInfo[] Standings(string which, string value) =>
        [
            .. database
                .Rows(
                    row => (Entity: row.GetString(0), Points: row.GetInt32(1)),
                    $"SELECT entity, points FROM pets WHERE {which} ORDER BY id",
                    value
                )
                .Select(pet => AchievementService.Stand(UserRankType.PetRank, pet.Points, Guid.Parse(pet.Entity))),
        ];

    // One that can be spoken, or none yet.
    private static bool IsName(string? name) =>
        string.IsNullOrEmpty(name)
        || name.Length <= LongestName
            && name.Any(char.IsLetter)
            && name.All(sign =>
                char.IsLetterOrDigit(sign)
                || char.GetUnicodeCategory(sign) == UnicodeCategory.NonSpacingMark
                || sign is ' ' or '-' or '\'' or '.'
            );

    private static string Write(RaisedPetData pet) => XmlRecords.Write(pet, typeof(RaisedPetData), "utf-8");

    private static RaisedPetData Read(Microsoft.Data.Sqlite.SqliteDataReader row)
    {
        var pet = (RaisedPetData)XmlRecords.Read(row.GetString(6), typeof(RaisedPetData), isSpoilt: true)!;
        // A spoilt one would be refused with each save: the child is asked for another.
        pet.Name = IsName(pet.Name) ? pet.Name : null;
        pet.RaisedPetID = row.GetInt32(0);
        pet.UserID = Guid.Parse(row.GetString(1));
        pet.EntityID = Guid.Parse(row.GetString(2));
        pet.PetTypeID = row.GetInt32(3);
        pet.IsSelected = row.GetBoolean(4);
        pet.IsReleased = row.GetBoolean(5);
        pet.CreateDate = Sessions.Time(row.GetString(7));
        pet.UpdateDate = Sessions.Time(row.GetString(8));
        return pet;
    }
}
