namespace DEZidaz.Store;

/// <summary>List of items in Bruno's shop. A few eggs are unlocked for children who have no pet yet.</summary>
public class UIStoreCategoryItemsMenuZVQ : UIStoreCategoryItemsMenu
{
    private const int Rows = 2;

    /// <summary>Factor for the height of the cards in a single row.</summary>
    private const float SingleRow = 1.25f;

    public List<int> m_FirstBuyEggsToUnlock = [];
    public int m_EggCategory;
    public string m_EggStoreName = "";

    /// <summary>Card size and padding of a full shelf.</summary>
    private (Vector2 Card, Vector4 Padding)? mFull;

    /// <summary>Arranges a few items in one row, and many in two. If there is room left, the cards grow.</summary>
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
        mFull ??= (grid.Cell, grid.Padding);
        (grid.Cell, grid.Padding) = mFull.Value;
        // The number of pages is calculated while the items are added, so the rows have to be right before.
        grid.Rows = Rows;
        base.PopulateMenuItems(storeData, storeFilter, category);
        var columns = GetNumItemsPerPage() / Rows;
        var count = pChildWidgets.Count;
        grid.Rows = count > columns ? Rows : 1;
        if (count <= columns * Rows)
            Spread(grid, columns, (count + grid.Rows - 1) / grid.Rows);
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

    /// <summary>Stretches the cards over the whole width, but none of them over more than half of it.</summary>
    private static void Spread(GridLayout grid, int columns, int used)
    {
        var gap = grid.Spacing.X;
        var width = (grid.Cell.X + gap) * columns;
        var step = width / Math.Clamp(used, Math.Min(2, columns), columns);
        grid.Cell = new Vector2(step - gap, grid.Rows == 1 ? grid.Cell.Y * SingleRow : grid.Cell.Y);
        grid.Padding += new Vector4((width - step * used) / 2, 0, 0, 0);
    }
}
