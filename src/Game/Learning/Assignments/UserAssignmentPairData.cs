namespace DEZidaz;

/// <summary>
/// Access to the pair data (key-value records) in which each child's assignments are noted. Records of children who aren't playing are
/// reloaded each time, since they may have changed elsewhere.
/// </summary>
public static class UserAssignmentPairData
{
    private const string Record = "Global";

    private static readonly Dictionary<string, PairData> mUsersPairData = [];

    static UserAssignmentPairData() => Stage.Resetting += Clear;

    /// <summary>Reads a value. The callback gets <see cref="PairData.VALUE_NOT_DEFINED"/> if it is missing or can't be read.</summary>
    public static void GetValue(string userID, string key, Action<string> callback) =>
        Load(userID, record => callback(record?.GetStringValue(key, null) ?? PairData.VALUE_NOT_DEFINED));

    public static void GetBool(string userID, string key, Action<bool> callback) =>
        Load(userID, record => callback(record?.GetBoolValue(key, false) == true));

    /// <summary>Returns the record as last loaded, or null if that failed.</summary>
    public static PairData? GetPairData(string userId) => mUsersPairData.GetValueOrDefault(userId);

    public static void Save(string userId) => GetPairData(userId)?.Save(userId);

    public static void ClearAndSave(string userId, string key)
    {
        GetPairData(userId)?.SetValue(key, PairData.VALUE_NOT_DEFINED);
        Save(userId);
    }

    public static void Clear() => mUsersPairData.Clear();

    private static void Load(string userID, Action<PairData?> then)
    {
        if (PairDataConfig.pInstance is not { } records)
        {
            then(null);
            return;
        }
        records.Load(
            Record,
            (record, _) =>
            {
                if (record == null)
                    mUsersPairData.Remove(userID);
                else
                    mUsersPairData[userID] = record;
                then(record);
            },
            null,
            force: userID != LoginManager.pChildID,
            userID
        );
    }
}
