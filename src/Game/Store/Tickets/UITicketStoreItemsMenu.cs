/*
 * Replaces the single list with shelves. AddItemToStoreMenu only offers an item to the shelves as
 * a candidate; PopulateMenuItems then lets them choose and show theirs, after the base class has
 * finished. ClearChildren empties them again.
 */
namespace ZVQMiniGames;

using DEZidaz.Store;

/// <summary>List of items that is divided into shelves by price.</summary>
public class UITicketStoreItemsMenu : UIStoreCategoryItemsMenu
{
    public List<ItemTicketData> _ItemTicketData = [];

    public override void ClearChildren()
    {
        base.ClearChildren();
        foreach (var shelf in _ItemTicketData)
            shelf.ReInit();
    }

    public override bool ValidateItemData(ItemData item, bool isBundleItem)
    {
        var shelf = _ItemTicketData.Find(shelf => shelf.IsValidItem(item));
        if (shelf == null)
            return false;
        if (base.ValidateItemData(item, isBundleItem))
            return true;
        // The shelf may know the item from an earlier round, so a rejected one has to leave its
        // candidates or it could still be shown.
        shelf.RemoveItem(item);
        return false;
    }

    public override void PopulateMenuItems(
        List<StoreData> storeData,
        StoreFilter? storeFilter,
        StoreMenuItemData? category
    )
    {
        base.PopulateMenuItems(storeData, storeFilter, category);
        foreach (var shelf in _ItemTicketData)
            shelf.AddItem(this, category, pStoreInfo);
    }

    public override void AddItemToStoreMenu(ItemData item, int storeID)
    {
        foreach (var shelf in _ItemTicketData)
            shelf.AddItemToList(item, storeID, mSelectedCategory, pStoreInfo);
    }
}
