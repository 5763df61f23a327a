namespace DEZidaz.Store;

/// <summary>Data behind a widget in a store's menu.</summary>
public class StoreWidgetUserData(string picture, string voice) : BundleItemData(picture, voice)
{
    public StoreMenuItemData.StoreType PurchaseStoreType { get; set; }
}
