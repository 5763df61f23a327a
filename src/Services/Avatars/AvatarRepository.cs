namespace Zidaz.Services;

/// <summary>Repository of children's avatars, stored as the XML that the game has sent.</summary>
internal sealed class AvatarRepository(Database database, Action<string> warn)
{
    public const string Table =
        "CREATE TABLE IF NOT EXISTS looks (child INTEGER PRIMARY KEY REFERENCES children ON DELETE CASCADE, record TEXT NOT NULL, changed TEXT NOT NULL)";

    private const int MaxRecordLength = 100_000;
    private const int MaxPartNameLength = 100;

    /// <summary>Returns a child's avatar. If none has been saved, it has only a gender, and the game chooses the clothes.</summary>
    public AvatarData Of(Child child)
    {
        var look = Find(child.Id) ?? new AvatarData { GenderType = child.Gender };
        // The saved record has the name from before the parents changed it.
        look.DisplayName = child.FirstName ?? child.Name;
        return look;
    }

    public void Save(long child, string record) =>
        database.Execute(
            "INSERT INTO looks (child, record, changed) VALUES (@0, @1, @2) ON CONFLICT DO UPDATE SET record = excluded.record, changed = excluded.changed",
            child,
            record,
            database.Now
        );

    /// <summary>Validates an avatar, so that only those that can be displayed are saved.</summary>
    public static AvatarValidationResult Validate(AvatarData look, string record)
    {
        if (record.Length > MaxRecordLength || look.Part is not { Length: > 0 } parts)
            return AvatarValidationResult.PartInvalid;
        if (Array.Exists(parts, part => string.IsNullOrEmpty(part.PartType)))
            return AvatarValidationResult.PartTypeEmpty;
        if (Array.Exists(parts, part => part.PartType!.Length > MaxPartNameLength))
            return AvatarValidationResult.PartTypeLengthInvalid;
        return parts.DistinctBy(part => part.PartType!.ToLowerInvariant()).Count() < parts.Length
            ? AvatarValidationResult.PartTypeDuplicate
            : AvatarValidationResult.Valid;
    }

    // A corrupted record stays in the database until the child saves another avatar: perhaps it can still be repaired.
    private AvatarData? Find(long child)
    {
        var record = database
            .Rows(row => row.GetString(0), "SELECT record FROM looks WHERE child = @0", child)
            .FirstOrDefault();
        if (record == null)
            return null;
        try
        {
            if (XmlRecords.Read(record, typeof(AvatarData), isSpoilt: true) is AvatarData look)
                return look;
        }
        catch (InvalidDataException) { }
        warn($"The look of child {child} can't be read: the child is dressed like a new one");
        return null;
    }
}
