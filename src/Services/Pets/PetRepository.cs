namespace Zidaz.Services;

using System.Globalization;
using DEZidaz.Pet;

/// <summary>
/// Repository of the pets that children raise. Whether a pet is selected or released is stored in columns of its own, which only the calls
/// for that purpose change: a save that was still on its way can't revert them.
/// </summary>
internal sealed class PetRepository(Database database)
{
    public const string Table = """
        CREATE TABLE IF NOT EXISTS pets (id INTEGER PRIMARY KEY AUTOINCREMENT, owner TEXT NOT NULL, entity TEXT NOT NULL UNIQUE, type INTEGER NOT NULL,
            selected INTEGER NOT NULL DEFAULT 0, released INTEGER NOT NULL DEFAULT 0, points INTEGER NOT NULL DEFAULT 0, record TEXT NOT NULL, created TEXT NOT NULL, changed TEXT NOT NULL);
        CREATE INDEX IF NOT EXISTS pets_of_owner ON pets (owner);
        CREATE TRIGGER IF NOT EXISTS pets_of_child AFTER DELETE ON children BEGIN DELETE FROM pets WHERE owner = old.guid; END;
        """;

    private const int MaxNameLength = 40;
    private const string Columns =
        "SELECT id, owner, entity, type, selected, released, record, created, changed FROM pets WHERE ";

    /// <summary>Returns the matching pets; null, for an empty reply, if there are none.</summary>
    public RaisedPetData[]? Find(string owner, Predicate<RaisedPetData> isWanted)
    {
        var pets = database.Rows(Read, Columns + "owner = @0 ORDER BY id", owner).FindAll(isWanted);
        return pets.Count > 0 ? [.. pets] : null;
    }

    /// <summary>Creates a pet: an egg, unless the request says more.</summary>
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
            database.Now
        );
        var id = (int)database.LastInsertId;
        if (request.SetAsSelectedPet == true)
            Select(owner, id, request.UnSelectOtherPets == true);
        return database.Rows(Read, Columns + "id = @0", id)[0];
    }

    public RaisedPetSetResult Validate(string owner, RaisedPetData pet)
    {
        if (database.Value<int>("SELECT COUNT(*) FROM pets WHERE owner = @0 AND id = @1", owner, pet.RaisedPetID) == 0)
            return RaisedPetSetResult.Invalid;
        return IsValidName(pet.Name) ? RaisedPetSetResult.Success : RaisedPetSetResult.InvalidPetName;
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
            database.Now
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

    /// <summary>Returns the owner of a pet, or null if it doesn't belong to the family.</summary>
    public string? OwnerOf(long family, string entity) =>
        database.Value<string>(
            "SELECT p.owner FROM pets p JOIN children c ON c.guid = p.owner WHERE c.family = @0 AND p.entity = @1",
            family,
            entity
        );

    public UserAchievementInfo[] RanksOf(string owner) => ReadRanks("owner = @0", owner);

    public UserAchievementInfo[] RankOf(string entity) => ReadRanks("entity = @0", entity);

    /// <summary>Adds rank points to a pet. Returns false if it belongs to somebody else.</summary>
    public bool AddPoints(string owner, Guid? entity, int points) =>
        database.Execute(
            "UPDATE pets SET points = points + @2 WHERE owner = @0 AND entity = @1",
            owner,
            $"{entity}",
            points
        ) > 0;

    /// <summary>Adds rank points to the selected pet.</summary>
    public void AddPointsToSelected(string owner, int points) =>
        database.Execute("UPDATE pets SET points = points + @1 WHERE owner = @0 AND selected = 1", owner, points);

    private UserAchievementInfo[] ReadRanks(string which, string value) =>
        [
            .. database
                .Rows(
                    row => (Entity: row.GetString(0), Points: row.GetInt32(1)),
                    $"SELECT entity, points FROM pets WHERE {which} ORDER BY id",
                    value
                )
                .Select(pet => AchievementService.RankFor(UserRankType.PetRank, pet.Points, Guid.Parse(pet.Entity))),
        ];

    // True for a name that can be spoken, or none yet.
    private static bool IsValidName(string? name) =>
        string.IsNullOrEmpty(name)
        || name.Length <= MaxNameLength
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
        // With a corrupted name every save would be rejected. Without one, the game asks the child for a new name.
        pet.Name = IsValidName(pet.Name) ? pet.Name : null;
        pet.RaisedPetID = row.GetInt32(0);
        pet.UserID = Guid.Parse(row.GetString(1));
        pet.EntityID = Guid.Parse(row.GetString(2));
        pet.PetTypeID = row.GetInt32(3);
        pet.IsSelected = row.GetBoolean(4);
        pet.IsReleased = row.GetBoolean(5);
        pet.CreateDate = Sessions.ParseTime(row.GetString(7));
        pet.UpdateDate = Sessions.ParseTime(row.GetString(8));
        return pet;
    }
}
