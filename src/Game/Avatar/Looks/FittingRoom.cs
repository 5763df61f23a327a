namespace DEZidaz;

/// <summary>Lets things be tried on: what was worn before stays in the record, set aside, until it is put back.</summary>
internal static class FittingRoom
{
    public static bool IsInUse(AvatarData? record) => record?.Parts.Any(part => part.IsDefault()) == true;

    public static bool IsInUse(AvatarData? record, string type) => record?.Find(Aside(type)) != null;

    /// <summary>Makes room for something new; what was worn before the first of several things is kept.</summary>
    /// <param name="index">The slot that will be filled.</param>
    public static void SetAside(AvatarData record, string type, int index)
    {
        if (IsInUse(record, type))
            return;
        if (record.Find(type) is not { } worn)
        {
            worn = record.GetOrAdd(type);
            if (index < worn.Geometries!.Length)
                worn.Geometries[index] = AvatarDataPart.PLACEHOLDER;
        }
        worn.PartType = Aside(type);
        // Another face has the same colours.
        record.GetOrAdd(type).Offsets = worn.Offsets?.ToArray();
    }

    public static void PutBack(AvatarData record)
    {
        var kept = record.Parts.ToList();
        foreach (var saved in record.Parts.Where(part => part.IsDefault()).ToArray())
        {
            var type = saved.PartType![AvatarDataPart.SAVED_DEFAULT_PREFIX.Length..];
            if (kept.Find(part => AvatarData.IsSame(part.PartType, type)) is { } tried)
                kept.Remove(tried);
            saved.PartType = type;
        }
        record.Part = [.. kept.Where(part => !part.IsPlaceHolder())];
    }

    private static string Aside(string type) => AvatarDataPart.SAVED_DEFAULT_PREFIX + type;
}
