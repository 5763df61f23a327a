namespace DEZidaz;

/// <summary>The records that were asked for, by user and id.</summary>
public partial class PairData
{
    private static readonly Dictionary<(string User, int Id), PairDataInstance> mPairData = [];

    static PairData() => Stage.Resetting += Reset;

    public static void Load(int inDataID, PairDataEventHandler? inCallback, object? inUserData, bool inForceLoad = false, string? inUserID = null)
    {
        var key = (inUserID ?? "", inDataID);
        if (!mPairData.TryGetValue(key, out var entry) || inForceLoad && !entry.pIsLoading) mPairData[key] = entry = new PairDataInstance(inDataID);
        entry.Load(inCallback, inUserData, inUserID);
    }

    public static bool IsReady(int inDataID) => mPairData.TryGetValue(("", inDataID), out var entry) && entry._DataReady;

    public static void Save(int inDataID)
    {
        if (!mPairData.TryGetValue(("", inDataID), out var entry)) ZVDebug.LogError($"PairData[{inDataID}] does not exist.");
        else if (!entry._DataReady) ZVDebug.LogError($"PairData[{inDataID}] not ready for save yet.");
        else entry.Save(null);
    }

    public static void DeleteData(int inDataID)
    {
        if (mPairData.ContainsKey(("", inDataID))) mPairData[("", inDataID)] = PairDataInstance.Emptied(inDataID);
        UserService.DeleteKeyValuePair(inDataID, null, null);
    }

    /// <summary>Forgets the user's records; what holds one keeps it.</summary>
    public static void Reset() => mPairData.Clear();

    private static PairDataInstance Entry(string? user, int id)
    {
        if (!mPairData.TryGetValue((user ?? "", id), out var entry)) mPairData[(user ?? "", id)] = entry = new PairDataInstance(id);
        return entry;
    }
}
