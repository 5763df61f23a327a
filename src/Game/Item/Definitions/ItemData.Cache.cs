namespace DEZidaz.Item;

/// <summary>Every definition that the game has met, each asked for once.</summary>
public partial class ItemData
{
    // An entry without a definition: the server has no such item.
    private static readonly Dictionary<int, ItemData?> mItemDataCache = [];

    static ItemData() =>
        Stage.Resetting += () =>
        {
            mItemDataCache.Clear();
            pLoadingList.Clear();
        };

    /// <summary>Requests that wait for a definition.</summary>
    public static List<ItemDataUserData> pLoadingList { get; } = [];

    /// <summary>Answers within the call if the definition is known.</summary>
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

    /// <summary>Keeps a definition that came inside another reply, unless its id is known.</summary>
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
        // A call that failed says nothing about the item: the next one asks again.
        if (!hasFailed)
            mItemDataCache.TryAdd(id, item);
        Deliver(id, item);
    }

    // A handler may ask for the same item again, so the list is emptied first. The latest request is answered first.
    private static void Deliver(int id, ItemData? item)
    {
        var waiting = pLoadingList.FindAll(entry => entry.mID == id);
        pLoadingList.RemoveAll(entry => entry.mID == id);
        waiting.Reverse();
        foreach (var entry in waiting)
            entry.mCallback?.Invoke(id, item, entry.mUserData);
    }
}
