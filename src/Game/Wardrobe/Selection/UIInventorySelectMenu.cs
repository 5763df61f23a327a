/*
 * Fills a tray with entries from three sources: fixed items, store offers and the rows of an
 * inventory. SetCategory starts the loads and counts the answers; the last one calls
 * FinishMenuItems, which rebuilds the widgets and raises OnMenuItemsInfoLoaded. Offers stay in
 * mItems between refills, while owned items are read anew each time. Pictures are loaded through
 * LoadWidget, which may run before a widget has its entry.
 */
namespace DEZidaz.CommonInventory;

/// <summary>Tray with items to choose from: those that the child owns, and those that certain stores offer.</summary>
public class UIInventorySelectMenu : UIMenu
{
    public int[] m_StoreIDs = [];

    /// <summary>Items that are always offered, whatever the child owns.</summary>
    public int[] m_ItemIdsToLoad = [];

    /// <summary>True for a separate entry per unit.</summary>
    public bool m_MultiInstance;
    public bool m_IncludeParentItems;
    public bool m_AllowDuplicateItems;

    /// <summary>True if selected items are used up.</summary>
    public bool m_IsConsumableItemsMenu;
    public string m_LoadingWidgetName = "Loading";
    public string m_QuantityWidgetName = "QuantityText";

    protected List<ItemInfo> mItems = [];
    /// <summary>
    /// Widgets whose LoadWidget call came before pData was set. AddInventoryMenuWidget looks here
    /// to repeat the call once the entry is attached.
    /// </summary>
    private readonly HashSet<UIWidget> mSeenEarly = [];
    private int[] mCurrentCategoryIDs = [];
    /// <summary>
    /// Number of the latest load. Answers that carry an older number are dropped.
    /// </summary>
    private int mLoads;

    public event Action<List<ItemInfo>>? OnMenuItemsInfoLoaded;

    public bool pMultiInstance => m_MultiInstance;
    public string pLoadingWidgetName => m_LoadingWidgetName;
    public string pQuantityWidgetName => m_QuantityWidgetName;
    public bool pIsConsumableItemsMenu => m_IsConsumableItemsMenu;

    public virtual void SetCategory(int inCategoryID, bool inForce) => SetCategory([inCategoryID], inForce);

    public virtual void SetCategory(int[]? inCategoryIDs, bool inForce)
    {
        if (inCategoryIDs is not { Length: > 0 })
            return;
        // Compared as sets, so [1, 2] equals [2, 1]. The same categories need no new load, but the
        // tray is still refilled because the owned quantities may have changed.
        if (!inForce && mCurrentCategoryIDs.ToHashSet().SetEquals(inCategoryIDs))
        {
            FinishMenuItems();
            return;
        }
        mCurrentCategoryIDs = inCategoryIDs;
        mItems = [];
        // Another category may be selected before everything is loaded.
        var load = ++mLoads;
        // The extra 1 belongs to the empty Arrive after the loops. It keeps answers that come at
        // once from finishing early, and fills the tray when there is nothing to load. Two items
        // and one store give 4.
        var left = m_ItemIdsToLoad.Length + m_StoreIDs.Length + 1;
        foreach (var id in m_ItemIdsToLoad)
            ItemData.Load(id, (_, item, _) => Arrive(() => Offer(item)), null);
        foreach (var id in m_StoreIDs)
            ItemStoreDataLoader.Load(id, store => Arrive(() => AddOffers(store)), -1);
        Arrive(() => { });

        void Arrive(Action take)
        {
            if (this == null || load != mLoads)
                return;
            take();
            if (--left == 0)
                FinishMenuItems();
        }
    }

    /// <summary>Fills the tray with the loaded items, and with those that the child owns now.</summary>
    public virtual void FinishMenuItems()
    {
        ClearChildren();
        // A copy, so that owned items don't pile up in mItems over several refills.
        var all = new List<ItemInfo>(mItems);
        AddHeld(all, CommonInventoryData.pInstance?.GetItems(mCurrentCategoryIDs));
        if (m_IncludeParentItems)
            AddHeld(all, ParentData.pInstance?.pInventory?.GetItems(mCurrentCategoryIDs));
        // A row of 3 units gives three entries of 1 with m_MultiInstance, otherwise one entry of
        // 3. A row of 0 gives no entry in the first case and one in the second.
        foreach (var info in all)
            for (var i = m_MultiInstance ? info._Quantity : 1; i > 0; i--)
                AddInventoryMenuWidget(info._Item, m_MultiInstance ? 1 : info._Quantity, info._UserInventoryID);
        OnMenuItemsInfoLoaded?.Invoke(all);
    }

    public virtual void AddInventoryMenuWidget(ItemData item, int quantity, int userInventoryID)
    {
        var entry = new InventorySelectItemData(this, new ItemInfo(item, quantity, userInventoryID));
        var widget = AddWidget(item.ItemName ?? "");
        widget.pData = entry;
        entry.pWidget = widget;
        entry.ShowLoadingItem(true);
        entry.ShowQuantity();
        if (!_UpdateOnlyOnVisible || mSeenEarly.Remove(widget))
            LoadWidget(widget);
    }

    /// <summary>Called when the picture of an entry is loaded.</summary>
    public virtual void OnItemLoaded(InventorySelectItemData entry) { }

    protected override void LoadWidget(UIWidget widget)
    {
        base.LoadWidget(widget);
        if (widget.pData is not InventorySelectItemData entry)
            mSeenEarly.Add(widget);
        else if (entry.IsNotLoaded())
            entry.LoadResource();
    }

    private void Offer(ItemData? item)
    {
        if (item != null && !item.IsSubPart() && !mItems.Exists(known => known._Item.ItemID == item.ItemID))
            mItems.Add(new ItemInfo(item));
    }

    // Items that require another one are only offered to children who own that.
    private void AddOffers(StoreData? store)
    {
        // A missing store or category yields no items, so the loop body runs only when store is
        // set.
        foreach (
            var item in mCurrentCategoryIDs.SelectMany(category => store?.FindCategoryData(category)?._Items ?? [])
        )
            if (new StoreItemData(item, store!._ID).GetPrereqItemIfNotInInventory() == -1)
                Offer(item);
    }

    private void AddHeld(List<ItemInfo> all, UserItemData[]? rows)
    {
        // Unless duplicates are allowed, the first entry for an item id wins. An item that is
        // already offered keeps its offer, with quantity 1 and row id -1.
        foreach (var row in rows ?? [])
            if (
                row.Item is { } item
                && !item.IsSubPart()
                && (m_AllowDuplicateItems || !all.Exists(known => known._Item.ItemID == item.ItemID))
            )
                all.Add(new ItemInfo(item, row.Quantity, row.UserInventoryID));
    }
}
