namespace DEZidaz.Store;

/// <summary>Menu of the rooms in the shop, which shows how many of each are in the child's inventory.</summary>
public class UIDHRoomStoreCategoryItemMenu : UIStoreCategoryItemsMenu
{
    /// <summary>Rooms in the inventory stay on the shelf, from where they can be added to the house.</summary>
    public override bool ValidateItemData(ItemData item, bool isBundleItem) => !item.IsOutdated();

    public override UIWidget? CreateWidget(StoreItemData entry)
    {
        var widget = base.CreateWidget(entry);
        if (widget.OrNull()?.FindWidget("TxtItemCount").OrNull() is not { } count)
            return widget;
        var held = CountHeld(entry);
        count.pText = $"{held}";
        count.pVisible = held > 0;
        if (held > 0 && widget is UIButton card)
            Owner.GetAbove<UIDHRoomStore>()?.MarkAsOwned(card);
        return widget;
    }

    public override bool IsAffordable(StoreItemData entry, int quantity) =>
        CountHeld(entry) > 0 || base.IsAffordable(entry, quantity);

    private static int CountHeld(StoreItemData entry) =>
        CommonInventoryData.pInstance?.GetQuantity(entry._ItemData.ItemID) ?? 0;
}
