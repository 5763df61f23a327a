namespace DEZidaz.CommonInventory;

/// <summary>The tray of an activity, which says anew each time what it offers.</summary>
public class UIActivityItemsMenu : UIInventorySelectMenu
{
    public void SetCategory(int[] inStoreIDs, int[] inCategoryIDs, bool inIsConsumable, bool inForce)
    {
        m_StoreIDs = inStoreIDs;
        m_IsConsumableItemsMenu = inIsConsumable;
        SetCategory(inCategoryIDs, inForce);
    }
}
