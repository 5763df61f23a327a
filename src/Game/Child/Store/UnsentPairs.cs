namespace DEZidaz;

/// <summary>
/// What was sent to the server and not confirmed yet, kept on the device. If the server is away or the game is killed meanwhile,
/// the record has it again as soon as it is loaded.
/// </summary>
internal static class UnsentPairs
{
    public static void Keep(string owner, int record, Pair[] pairs) =>
        Set(
            owner,
            record,
            [.. Read(owner, record).Where(kept => !Array.Exists(pairs, pair => pair.PairKey == kept.PairKey)), .. pairs]
        );

    /// <summary>A value that has changed since stays.</summary>
    public static void Forget(string owner, int record, IEnumerable<(string? Key, string? Value)> pairs) =>
        Set(owner, record, [.. Read(owner, record).Where(kept => !pairs.Contains((kept.PairKey, kept.PairValue)))]);

    /// <summary>Gives and forgets all of a record.</summary>
    public static Pair[] Take(string owner, int record)
    {
        var pairs = Read(owner, record);
        StoredSettings.Delete(Name(owner, record));
        return pairs;
    }

    private static string Name(string owner, int record) => $"Unsent {owner} {record}";

    private static Pair[] Read(string owner, int record) =>
        StoredSettings.Has(Name(owner, record))
            ? Utilities.DeserializeFromXml<PairData>(StoredSettings.GetText(Name(owner, record)))?.Pairs ?? []
            : [];

    private static void Set(string owner, int record, Pair[] pairs)
    {
        if (pairs.Length > 0)
            StoredSettings.Set(Name(owner, record), Utilities.ProcessSendObject(new PairData { Pairs = pairs }));
        else
            StoredSettings.Delete(Name(owner, record));
    }
}
