namespace DEZidaz.Item;

/// <summary>Bundles: items that consist of other items.</summary>
public partial class ItemData
{
    private ItemDataListEventHandler? mLoadBundleItemCallback;

    public ResourceLoadEvent pLoadBundleItemsState { get; private set; } = ResourceLoadEvent.NONE;

    /// <summary>Items of the bundle in the order of their arrival; null until the first is loaded.</summary>
    public List<ItemData>? pBundledItems { get; private set; }

    public bool IsBundleItem() => HasRelationship("Bundle");

    public int[]? GetBundledItems() => LinkedItems("Bundle");

    /// <summary>Loads the items of the bundle. The callback receives null if one is missing.</summary>
    public void LoadBundledItems(ItemDataListEventHandler? inCallback)
    {
        mLoadBundleItemCallback += inCallback;
        if (pLoadBundleItemsState == ResourceLoadEvent.PROGRESS)
            return;
        if (pLoadBundleItemsState != ResourceLoadEvent.NONE || GetBundledItems() is not { } members)
        {
            EndBundle(
                pLoadBundleItemsState == ResourceLoadEvent.ERROR ? ResourceLoadEvent.ERROR : ResourceLoadEvent.COMPLETE
            );
            return;
        }
        pLoadBundleItemsState = ResourceLoadEvent.PROGRESS;
        foreach (var member in members)
            Load(member, BundleItemReady, null);
    }

    private void BundleItemReady(int inItemID, ItemData? inItem, object? inUserData)
    {
        if (inItem == null)
        {
            EndBundle(ResourceLoadEvent.ERROR);
            return;
        }
        (pBundledItems ??= []).Add(inItem);
        if (pLoadBundleItemsState == ResourceLoadEvent.PROGRESS && pBundledItems.Count == GetBundledItems()!.Length)
            EndBundle(ResourceLoadEvent.COMPLETE);
    }

    private void EndBundle(ResourceLoadEvent state)
    {
        pLoadBundleItemsState = state;
        var callback = mLoadBundleItemCallback;
        mLoadBundleItemCallback = null;
        callback?.Invoke(state == ResourceLoadEvent.ERROR ? null : pBundledItems, ItemID);
    }

    private bool HasRelationship(string type) =>
        Relationship != null && Array.Exists(Relationship, link => link.Type == type);

    private int[]? LinkedItems(string type) =>
        HasRelationship(type) ? [.. Relationship!.Where(link => link.Type == type).Select(link => link.ItemId)] : null;
}
