namespace DEZidaz.Store;

/// <summary>Bruno's shelves. The first egg is open to everyone.</summary>
public class UIStoreCategoryItemsMenuZVQ : UIStoreCategoryItemsMenu
{
    private const int Rows = 2;

    public List<int> m_FirstBuyEggsToUnlock = [];
    public int m_EggCategory;
    public string m_EggStoreName = "";

    /// <summary>A few things stand side by side, many in rows.</summary>
    public override void PopulateMenuItems(
        List<StoreData> storeData,
        StoreFilter? storeFilter,
        StoreMenuItemData? category
    )
    {
        base.PopulateMenuItems(storeData, storeFilter, category);
        if (pLayoutGroup is GridLayout grid)
            grid.Rows = pChildWidgets.Count > GetNumItemsPerPage() / Rows ? Rows : 1;
    }

    public override UIWidget? CreateWidget(StoreItemData entry)
    {
        var hasNoPet = CommonInventoryData.pInstance?.GetItems(m_EggCategory) is null or [] && Companion.pOwned == null;
        if (hasNoPet && pStoreInfo?._Name == m_EggStoreName && m_FirstBuyEggsToUnlock.Contains(entry._ItemData.ItemID))
        {
            entry.ForceUnlock();
            ZVDebug.Log($"Unlocking item {entry._ItemData.ItemID}");
        }
        return base.CreateWidget(entry);
    }
}
