/*
 * Maps readable names to numeric record ids and forwards load, save and delete calls under such a
 * name to PairData or UserService. The first use of pInstance loads the settings asset and turns
 * its records into the lookup table that GetID reads. The static methods go through pInstance,
 * while the instance methods need a loaded config. An unknown name is logged by GetID and the call
 * then ends without a request, so a callback passed to Load isn't called.
 */
namespace DEZidaz;

/// <summary>Settings that map names to the ids of pair data records.</summary>
public class PairDataConfig : SettingsAsset
{
    private static PairDataConfig? mInstance;

    public PairDataID[] _PairDataIDs;

    private readonly Dictionary<string, int> mLookupTable = [];

    static PairDataConfig() => Stage.Resetting += () => mInstance = null;

    [Living]
    public static PairDataConfig? pInstance
    {
        get
        {
            if (mInstance != null)
                return mInstance;
            mInstance = Library.Load<PairDataConfig>("PairDataConfig");
            // The asset can come back with its table already filled, since a reset clears only
            // mInstance. Filling it again would make Add throw on the first name.
            if (mInstance == null || mInstance.mLookupTable.Count > 0)
                return mInstance;
            // Several names may share an id, but a name may occur only once among all records,
            // because Add throws on a duplicate.
            foreach (var record in mInstance._PairDataIDs)
            foreach (var name in record._Keys)
                mInstance.mLookupTable.Add(name, record._ID);
            return mInstance;
        }
    }

    public static int? GetPairDataID(string name) => pInstance?.GetID(name);

    /// <summary>Returns the id of a record; logs an error and returns null if the name is unknown.</summary>
    public int? GetID(string name)
    {
        if (mLookupTable.TryGetValue(name, out var id))
            return id;
        ZVDebug.LogError("PairDataConfig doesn't contain Game name:  " + name);
        return null;
    }

    public void Load(
        string name,
        PairDataEventHandler? callback,
        object? userData,
        bool force = false,
        string? userID = null
    )
    {
        if (GetID(name) is { } id)
            PairData.Load(id, callback, userData, force, userID);
    }

    public static void Save(string name)
    {
        if (GetPairDataID(name) is { } id)
            PairData.Save(id);
    }

    public static void DeleteData(string name)
    {
        if (GetPairDataID(name) is { } id)
            PairData.DeleteData(id);
    }

    public void DeleteKeyValuePairByKey(string name, string key, ServiceEventHandler? callback, object? userData)
    {
        if (GetID(name) is { } id)
            UserService.DeleteKeyValuePairByKey(id, key, callback, userData);
    }

    /// <summary>Id of a record on the server, with the names that stand for it.</summary>
    [SceneRecord]
    public class PairDataID
    {
        public int _ID;
        public string[] _Keys = [];
    }
}
