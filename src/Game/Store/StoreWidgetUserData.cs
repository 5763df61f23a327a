namespace DEZidaz.Store;

/// <summary>What an entry of a store's menu stands for.</summary>
public class StoreWidgetUserData(string picture, string voice) : BundleItemData(picture, voice)
{
    public StoreMenuItemData.StoreType PurchaseStoreType { get; set; }
}
