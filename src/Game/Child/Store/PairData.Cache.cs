/*
 * Keeps one PairDataInstance for each user and record id, so that repeated loads share it. Load
 * creates or replaces entries for a given user, whereas IsReady, Save and DeleteData concern the
 * child who is playing. A retry of a failed save goes on only while its record is still the one
 * cached here, so replacing or clearing the entry ends it.
 */
namespace DEZidaz;

/// <summary>Cache of the loaded records, by user and id.</summary>
public partial class PairData
{
    private static readonly Dictionary<(string User, int Id), PairDataInstance> mPairData = [];

    static PairData() => Stage.Resetting += Reset;

    /// <summary>Loads a record; without a user id, that of the child who is playing.</summary>
    public static void Load(
        int inDataID,
        PairDataEventHandler? inCallback,
        object? inUserData,
        bool inForceLoad = false,
        string? inUserID = null
    )
    {
        var owner = string.IsNullOrEmpty(inUserID) ? LoginManager.pChildID : inUserID;
        // A forced load replaces the entry, except while that is still loading; then it is used as
        // it is.
        if (!mPairData.TryGetValue((owner, inDataID), out var entry) || inForceLoad && !entry.pIsLoading)
            mPairData[(owner, inDataID)] = entry = new PairDataInstance(inDataID, owner);
        entry.Load(inCallback, inUserData, inUserID);
    }

    public static bool IsReady(int inDataID) => Find(inDataID) is { _DataReady: true };

    public static void Save(int inDataID)
    {
        if (Find(inDataID) is not { } entry)
            ZVDebug.LogError($"PairData[{inDataID}] does not exist.");
        else if (!entry._DataReady)
            ZVDebug.LogError($"PairData[{inDataID}] not ready for save yet.");
        else
            entry.Save(null);
    }

    public static void DeleteData(int inDataID)
    {
        var owner = LoginManager.pChildID;
        // Unsent changes go first, as Recover could otherwise bring them back into the deleted
        // record.
        UnsentPairs.Take(owner, inDataID);
        // The new record gets an empty list because SetValue ignores changes while the list is
        // null.
        if (Find(inDataID) != null)
            mPairData[(owner, inDataID)] = new PairDataInstance(inDataID, owner)
            {
                _Data = new PairData
                {
                    _DataID = inDataID,
                    mOwner = owner,
                    pPairList = [],
                },
            };
        UserService.DeleteKeyValuePair(inDataID, null, null);
    }

    /// <summary>Clears the cache. Objects that hold a record keep it.</summary>
    public static void Reset() => mPairData.Clear();

    private static PairDataInstance? Find(int id) => mPairData.GetValueOrDefault((LoginManager.pChildID, id));
}
