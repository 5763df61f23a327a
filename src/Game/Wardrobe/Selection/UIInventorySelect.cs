namespace DEZidaz.CommonInventory;

/// <summary>Base class for screens on which the child selects an item that it owns, and may use it up.</summary>
public class UIInventorySelect : UI
{
    public UIInventorySelectMenu? m_UIInventorySelectMenu;

    protected UIWidget? mSelectedItem;

    public UIInventorySelectMenu? pMenu
    {
        get => m_UIInventorySelectMenu;
        set
        {
            if (m_UIInventorySelectMenu == value)
                return;
            if (m_UIInventorySelectMenu != null)
                m_UIInventorySelectMenu.OnMenuItemsInfoLoaded -= OnFinishMenuItemsLoading;
            m_UIInventorySelectMenu = value;
            if (value != null)
                value.OnMenuItemsInfoLoaded += OnFinishMenuItemsLoading;
        }
    }

    public void ClearSelection()
    {
        mSelectedItem = null;
        if (pMenu != null)
            pMenu.pSelectedWidget = null;
    }

    public void ConsumeItem(bool consumed)
    {
        if (EntryOf(mSelectedItem) is { } entry)
            ConsumeItem(entry.pItemID, consumed);
    }

    /// <summary>Removes a unit that was used up, or returns it if the child has changed its mind.</summary>
    public void ConsumeItem(int itemID, bool consumed)
    {
        if (IsConsumable(itemID))
        {
            if (consumed)
                CommonInventoryData.pInstance!.RemoveItem(itemID, true);
            else
                UpdateQuantity(EntryOf(mSelectedItem), true);
        }
        ClearSelection();
    }

    public bool IsConsumable(int itemID) =>
        pMenu != null && pMenu.m_IsConsumableItemsMenu && CommonInventoryData.pInstance?.FindItem(itemID) != null;

    public void UpdateQuantity(InventorySelectItemData? entry, bool add)
    {
        if (entry != null && IsConsumable(entry.pItemID))
            entry.UpdateQuantity(1, add);
    }

    public UIWidget? GetWidget(int itemID) =>
        pMenu == null ? null : pMenu.pChildWidgets.Find(widget => EntryOf(widget)?.pItemID == itemID);

    protected override void OnInitialize()
    {
        base.OnInitialize();
        if (m_UIInventorySelectMenu == null)
            return;
        // The handler may have been added already when the tray was set.
        m_UIInventorySelectMenu.OnMenuItemsInfoLoaded -= OnFinishMenuItemsLoading;
        m_UIInventorySelectMenu.OnMenuItemsInfoLoaded += OnFinishMenuItemsLoading;
    }

    /// <summary>Takes the selected unit out of its entry, and returns the one selected before.</summary>
    protected override void OnSelected(UIWidget? widget, UI fromUI)
    {
        if (widget == null || widget == mSelectedItem)
            return;
        base.OnSelected(widget, fromUI);
        if (EntryOf(widget) is not { } entry)
            return;
        UpdateQuantity(entry, false);
        UpdateQuantity(EntryOf(mSelectedItem), true);
        mSelectedItem = widget;
    }

    private static InventorySelectItemData? EntryOf(UIWidget? widget) =>
        widget == null ? null : widget.pData as InventorySelectItemData;

    // Restores the selection after the tray has been refilled.
    private void OnFinishMenuItemsLoading(List<ItemInfo> items)
    {
        // The old widget is destroyed, but its data can still be read.
        if (ReferenceEquals(mSelectedItem, null) || mSelectedItem.pData is not InventorySelectItemData former)
            return;
        mSelectedItem = GetWidget(former.pItemID);
        pMenu!.pSelectedWidget = mSelectedItem;
        UpdateQuantity(EntryOf(mSelectedItem), false);
    }
}
