namespace DEZidaz.Store;

/// <summary>Bruno's shelves. The first egg is open to everyone.</summary>
public class UIStoreCategoryItemsMenuZVQ : UIStoreCategoryItemsMenu
{
    private const int Rows = 2;

    /// <summary>How much taller the cards of a single row are.</summary>
    private const float SingleRow = 1.25f;

    public List<int> m_FirstBuyEggsToUnlock = [];
    public int m_EggCategory;
    public string m_EggStoreName = "";

    /// <summary>Its size on a full shelf.</summary>
    private Vector2? mCard;

    /// <summary>A few things stand side by side, many in rows. Where there is room left, their cards grow.</summary>
    public override void PopulateMenuItems(
        List<StoreData> storeData,
        StoreFilter? storeFilter,
        StoreMenuItemData? category
    )
    {
        if (pLayoutGroup is not GridLayout grid)
        {
            base.PopulateMenuItems(storeData, storeFilter, category);
            return;
        }
        mCard ??= grid.Cell;
        grid.Cell = mCard.Value;
        base.PopulateMenuItems(storeData, storeFilter, category);
        var columns = GetNumItemsPerPage() / Rows;
        var count = pChildWidgets.Count;
        grid.Rows = count > columns ? Rows : 1;
        if (count > columns * Rows || count == 0)
            return;
        var used = Math.Clamp((count + grid.Rows - 1) / grid.Rows, Math.Min(2, columns), columns);
        var step = grid.Cell.X + grid.Spacing.X;
        grid.Cell = new Vector2(
            step * columns / used - grid.Spacing.X,
            grid.Rows == 1 ? grid.Cell.Y * SingleRow : grid.Cell.Y
        );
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
