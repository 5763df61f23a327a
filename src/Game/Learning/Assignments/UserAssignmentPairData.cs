namespace DEZidaz;

/// <summary>What a child's record says about its assignments. Only what changes is sent, and others' records are read anew each time: they change on their own.</summary>
public static class UserAssignmentPairData
{
    private const string Record = "Global";

    private static readonly Dictionary<string, PairData> mUsersPairData = [];

    static UserAssignmentPairData() => Stage.Resetting += Clear;

    /// <summary>Gives <see cref="PairData.VALUE_NOT_DEFINED"/> for what isn't there or can't be read.</summary>
    public static void GetValue(string userID, string key, Action<string> callback) =>
        Load(userID, record => callback(record?.GetStringValue(key, null) ?? PairData.VALUE_NOT_DEFINED));

    public static void GetBool(string userID, string key, Action<bool> callback) =>
        Load(userID, record => callback(record?.GetBoolValue(key, false) == true));

    /// <summary>As it was read last; null if it couldn't be.</summary>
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
