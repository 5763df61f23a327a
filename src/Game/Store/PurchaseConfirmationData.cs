namespace DEZidaz.Store;

/// <summary>Special message after the purchase of an item, or of anything in a category.</summary>
[SceneRecord]
public class PurchaseConfirmationData
{
    public int _CategoryID;
    public int _ItemID;
    public LocaleString _Text = new("");

    public bool Fits(ItemData item) => item.ItemID == _ItemID || _CategoryID > 0 && item.HasCategory(_CategoryID);
}
