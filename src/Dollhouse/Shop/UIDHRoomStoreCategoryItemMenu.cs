namespace DEZidaz.Store;

/// <summary>Things for the house, with how many of them stand there already.</summary>
public class UIDHRoomStoreCategoryItemMenu : UIStoreCategoryItemsMenu
{
    public override UIWidget? CreateWidget(StoreItemData entry)
    {
        var widget = base.CreateWidget(entry);
        if (widget != null && widget.FindWidget("TxtItemCount") is { } count && count != null) count.pText = $"{CommonInventoryData.pInstance?.GetQuantity(entry._ItemData.ItemID) ?? 0}";
        return widget;
    }
}
