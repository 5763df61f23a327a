namespace DEZidaz;

/// <summary>
/// Persistent queue of changes to pair data that the server hasn't confirmed. If the server is unavailable or the game is killed, they are
/// restored the next time that the record is loaded.
/// </summary>
internal static class UnsentPairs
{
    public static void Keep(string owner, int record, Pair[] pairs) =>
        Set(
            owner,
            record,
            [.. Read(owner, record).Where(kept => !Array.Exists(pairs, pair => pair.PairKey == kept.PairKey)), .. pairs]
        );

    /// <summary>Removes confirmed changes from the queue. A value that has changed again since then stays.</summary>
    public static void Forget(string owner, int record, IEnumerable<(string? Key, string? Value)> pairs) =>
        Set(owner, record, [.. Read(owner, record).Where(kept => !pairs.Contains((kept.PairKey, kept.PairValue)))]);

    /// <summary>Returns all queued changes of a record and removes them from the queue.</summary>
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
