namespace Zidaz.Services;

/// <summary>The records of how children look, kept as they were sent.</summary>
internal sealed class Looks(Database database, Action<string> warn)
{
    public const string Table =
        "CREATE TABLE IF NOT EXISTS looks (child INTEGER PRIMARY KEY REFERENCES children ON DELETE CASCADE, record TEXT NOT NULL, changed TEXT NOT NULL)";

    private const int LongestRecord = 100_000;
    private const int LongestName = 100;

    /// <summary>Who has chosen nothing yet is dressed by the game, as a girl or a boy if the family has said so.</summary>
    public AvatarData Of(Child child)
    {
        var look = Find(child.Id) ?? new AvatarData { GenderType = child.Gender };
        if (string.IsNullOrEmpty(look.DisplayName))
            look.DisplayName = child.FirstName ?? child.Name;
        return look;
    }

    public void Keep(long child, string record) =>
        database.Execute(
            "INSERT INTO looks VALUES (@0, @1, @2) ON CONFLICT DO UPDATE SET record = excluded.record, changed = excluded.changed",
            child,
            record,
            Sessions.Now
        );

    /// <summary>A look that others could not show isn't kept.</summary>
    public static AvatarValidationResult Check(AvatarData look, string record)
    {
        if (record.Length > LongestRecord || look.Part is not { Length: > 0 } parts)
            return AvatarValidationResult.PartInvalid;
        if (Array.Exists(parts, part => string.IsNullOrEmpty(part.PartType)))
            return AvatarValidationResult.PartTypeEmpty;
        if (Array.Exists(parts, part => part.PartType!.Length > LongestName))
            return AvatarValidationResult.PartTypeLengthInvalid;
        return parts.DistinctBy(part => part.PartType!.ToLowerInvariant()).Count() < parts.Length
            ? AvatarValidationResult.PartTypeDuplicate
            : AvatarValidationResult.Valid;
    }

    // What a damaged disk has spoilt stays as it is until the child has another look: perhaps somebody can still read it.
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
