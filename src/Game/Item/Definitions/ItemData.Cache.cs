namespace DEZidaz.Item;

/// <summary>Cache of all item definitions; each is requested from the server only once.</summary>
public partial class ItemData
{
    // Null for an item that the server doesn't know.
    private static readonly Dictionary<int, ItemData?> mItemDataCache = [];

    static ItemData() =>
        Stage.Resetting += () =>
        {
            mItemDataCache.Clear();
            pLoadingList.Clear();
        };

    /// <summary>Pending requests for item definitions.</summary>
    public static List<ItemDataUserData> pLoadingList { get; } = [];

    /// <summary>Loads a definition. If it is cached, the callback runs before this returns.</summary>
    public static void Load(int inItemID, ItemDataEventHandler? inCallback, object? inUserData)
    {
        if (mItemDataCache.TryGetValue(inItemID, out var known))
        {
            inCallback?.Invoke(inItemID, known, inUserData);
            return;
        }
        var isUnderWay = pLoadingList.Exists(waiting => waiting.mID == inItemID);
        pLoadingList.Add(new ItemDataUserData(inItemID, inCallback, inUserData));
        if (!isUnderWay)
            ItemService.Get(inItemID, Reply<ItemData>.Then((item, hasFailed) => Take(inItemID, item, hasFailed)), null);
    }

    /// <summary>Caches a definition that came with another reply, unless its id is known.</summary>
    public static void AddToCache(ItemData? inItem)
    {
        if (inItem != null)
            mItemDataCache.TryAdd(inItem.ItemID, inItem);
    }

    private static void Take(int id, ItemData? item, bool hasFailed)
    {
        if (item == null)
        {
            var text = $"ItemData not found for ID:{id}";
            if (hasFailed)
                ZVDebug.LogWarning(text);
            else
                ZVDebug.LogError(text);
        }
        // A failed request says nothing about the item, so it isn't cached.
        if (!hasFailed)
            mItemDataCache.TryAdd(id, item);
        Deliver(id, item);
    }

    // A callback may request the same item again, so the pending requests are removed first. The latest one is answered first.
    private static void Deliver(int id, ItemData? item)
    {
        var waiting = pLoadingList.FindAll(entry => entry.mID == id);
        pLoadingList.RemoveAll(entry => entry.mID == id);
        waiting.Reverse();
        foreach (var entry in waiting)
            entry.mCallback?.Invoke(id, item, entry.mUserData);
    }
}
