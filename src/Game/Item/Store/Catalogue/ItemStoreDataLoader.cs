/*
 * Answers requests for stores from one static list, mStores, and asks the server only for ids that
 * are not in it or are too old. Each valid Load makes an instance that counts the stores it still
 * waits for, and a store under way keeps those waiting in _StoreDataLoadedCallback. Take handles
 * the reply, fills or drops the stores and calls the waiting, and OnStoreReady passes the list on
 * when the count reaches zero. The lookups read what is cached and start no request.
 */
namespace DEZidaz.Store;

/// <summary>Cache of the stores' catalogues. A store is requested only once, however many callers want it, and each gets a reply.</summary>
public class ItemStoreDataLoader
{
    private static readonly List<StoreData> mStores = [];

    private readonly List<StoreData> mStoreData = [];
    private readonly OnStoreListLoaded? mCallback;
    private readonly object? mUserData;
    /// <summary>
    /// Starts at 1 for Load itself, so the callback can't come before all ids are looked at. With
    /// two ids, one of them cached, it rises to 2: one for Load, one for the reply.
    /// </summary>
    private int mMissing = 1;
    private bool mHasFailed;

    static ItemStoreDataLoader() => Stage.Resetting += mStores.Clear;

    private ItemStoreDataLoader(OnStoreListLoaded? callback, object? userData)
    {
        mCallback = callback;
        mUserData = userData;
    }

    /// <param name="storeData">Stores in the requested order, or null if one of them can't be loaded.</param>
    public delegate void OnStoreListLoaded(List<StoreData>? storeData, object? userData);

    /// <param name="inStoreIDs">Ids of the stores.</param>
    /// <param name="inCallback">Called before this returns if all stores are cached.</param>
    /// <param name="inUserData">Passed on to the callback.</param>
    /// <param name="forceTimeLoad">Seconds after which a cached store is reloaded; below 0 never.</param>
    public static void Load(int[]? inStoreIDs, OnStoreListLoaded? inCallback, object? inUserData, float forceTimeLoad)
    {
        if (inStoreIDs is not { Length: > 0 })
        {
            inCallback?.Invoke(null, inUserData);
            return;
        }
        var request = new ItemStoreDataLoader(inCallback, inUserData);
        var missing = new List<StoreData>();
        foreach (var id in inStoreIDs)
        {
            var store = FindStore(id);
            // A store still under way is kept whatever its age, since others wait on that object.
            // A limit of 0 reloads as soon as any game time has passed.
            if (
                store is { _IsLoading: false }
                && forceTimeLoad >= 0
                && Clock.Game - store._LastLoadedTime > forceTimeLoad
            )
            {
                mStores.Remove(store);
                store = null;
            }
            if (store == null)
            {
                store = new StoreData
                {
                    _ID = id,
                    _IsLoading = true,
                    _LastLoadedTime = Clock.Game,
                };
                mStores.Add(store);
                missing.Add(store);
            }
            request.mStoreData.Add(store);
            if (!store._IsLoading)
                continue;
            request.mMissing++;
            // An id given twice finds the store added for its first use, so it is requested once
            // but counted, answered and listed twice.
            store._StoreDataLoadedCallback.Add(request.OnStoreReady);
        }
        if (missing.Count > 0)
            StoreService.GetStore(
                [.. missing.Select(store => store._ID)],
                Reply<GetStoreResponse>.Then(reply => Take(missing, reply)),
                null
            );
        // Takes away the 1 that stood for Load. The store passed only has to be non-null, which
        // means "not failed".
        request.OnStoreReady(request.mStoreData[0]);
    }

    public static void Load(int inStoreID, StoreData.OnStoreDataLoaded? inCallback, float timeToForceStoreLoad) =>
        Load([inStoreID], (stores, _) => inCallback?.Invoke(stores?[0]), null, timeToForceStoreLoad);

    public static StoreData? FindStore(int inStoreID) => mStores.Find(store => store._ID == inStoreID);

    public static ItemData[]? GetItems(int inStoreID) => FindStore(inStoreID)?._Items;

    /// <summary>
    /// Searches the stores in cache order and takes the first match; a store under way for the
    /// first time has no items yet.
    /// </summary>
    public static ItemData? GetItem(int inItemID) =>
        mStores.Select(store => store.FindItem(inItemID)).FirstOrDefault(item => item != null);

    public static ItemData? GetItem(int inItemID, int inStoreID) => FindStore(inStoreID)?.FindItem(inItemID);

    /// <summary>
    /// This is the cache's own list, including stores under way, so a change to it changes the
    /// cache.
    /// </summary>
    public static List<StoreData> GetAllStores() => mStores;

    public static void AddStoreData(StoreData inStore) => mStores.Add(inStore);

    public static void RemoveStoreData(StoreData inStore) => mStores.Remove(inStore);

    public static void RemoveAllStoreData()
    {
        Log.Info($"STORE DATA COUNT: {mStores.Count}, REMOVING ALL STORE DATA!!");
        mStores.Clear();
    }

    // A store that is missing in the reply has failed, too.
    private static void Take(List<StoreData> missing, GetStoreResponse? reply)
    {
        var answers = reply?.Stores ?? [];
        foreach (var store in missing)
        {
            var answer = Array.Find(answers, candidate => candidate.ID == store._ID);
            // A failed store leaves the cache before its callbacks run, so a later Load asks for
            // it again.
            if (answer != null)
                store.SetStoreData(answer);
            else
                mStores.Remove(store);
            store._IsLoading = false;
            // Copied and cleared first, because a callback may call Load and so reach this store
            // again.
            var waiting = store._StoreDataLoadedCallback.ToArray();
            store._StoreDataLoadedCallback.Clear();
            foreach (var callback in waiting)
                callback(answer == null ? null : store);
        }
    }

    private void OnStoreReady(StoreData? store)
    {
        // One failed store turns the whole result into null, but the callback still waits for the
        // rest.
        mHasFailed |= store == null;
        if (--mMissing == 0)
            mCallback?.Invoke(mHasFailed ? null : mStoreData, mUserData);
    }
}
