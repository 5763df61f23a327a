namespace DEZidaz;

/// <summary>Bruno's shelf of rooms: one that the child has is put up at once, any other is bought first.</summary>
public class UIDHRoomStore : UIStoreZVQ
{
    public string _DollhouseObjName = "House";

    /// <summary>In place of a price.</summary>
    public LocaleString _InventoryItemText = new("Yours");

    protected DollhouseManager? mDollhouseManager;

    protected override void OnCreate()
    {
        base.OnCreate();
        mDollhouseManager = Stage.Find(_DollhouseObjName) is { } house ? house.Get<DollhouseManager>() : null;
    }

    public override void OnItemSelected(StoreWidgetUserData entry)
    {
        base.OnItemSelected(entry);
        if (CountOf(entry) > 0 && _UIStorePreview._TotalPrice != null) _UIStorePreview._TotalPrice.pText = _InventoryItemText.GetLocalizedString();
    }

    public override void BuyCurrentItem(StoreItemData item, int count)
    {
        if (CountOf(item) <= 0)
        {
            base.BuyCurrentItem(item, count);
            return;
        }
        PutUp(item._ItemData.ItemID);
    }

    public override void OnPopUpSyncUIClosed(bool success, List<CommonInventoryResponseItem> items)
    {
        base.OnPopUpSyncUIClosed(success, items);
        if (success && items.Count > 0) PutUp(items[0].ItemID);
    }

    private static int CountOf(StoreWidgetUserData entry) => entry.pWidget.OrNull()?.FindWidget("TxtItemCount").OrNull()?.pText.Parse(0) ?? 0;

    private void PutUp(int itemID)
    {
        ExitStore();
        if (mDollhouseManager == null) return;
        mDollhouseManager.DollhouseInputs(true, true);
        mDollhouseManager.OnAddRoomSelected(itemID);
    }
}
