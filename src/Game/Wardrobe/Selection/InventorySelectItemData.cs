namespace DEZidaz.CommonInventory;

/// <summary>Entry of a tray: an owned item, with its picture and the remaining quantity.</summary>
public class InventorySelectItemData(UIInventorySelectMenu inMenu, ItemInfo inInfo)
    : BundleItemData(inInfo._Item.IconName ?? "", inInfo._Item.Rollover?.ResourceName ?? "")
{
    public ItemData pItemData => inInfo._Item;
    public int pItemID => inInfo._Item.ItemID;
    public int pUserInventoryID => inInfo._UserInventoryID;

    /// <summary>Address of the item's model.</summary>
    public string pPrefResName => inInfo._Item.AssetName ?? "";

    public string? pTextResName { get; set; } = inInfo._Item.Texture?.FirstOrDefault()?.TextureName;

    /// <summary>Remaining quantity, without the unit that is selected.</summary>
    public int pQuantity { get; private set; } = inInfo._Quantity;

    public override void ShowLoadingItem(bool inShow)
    {
        base.ShowLoadingItem(inShow);
        if (Find(inMenu.m_LoadingWidgetName) is { } loading && loading != null)
            loading.pVisible = inShow;
    }

    public override void OnAllDownloaded()
    {
        if (pWidget == null)
            return;
        var name = pWidget.Name;
        ShowLoadingItem(false);
        base.OnAllDownloaded();
        pWidget.Name = name;
        ShowQuantity();
        if (CommonInventoryData.pShowItemID)
            pWidget._TooltipInfo._Text = new LocaleString($"{pItemData.ItemName} ({pItemID})");
        inMenu.OnItemLoaded(this);
    }

    /// <summary>Changes the quantity. An item that has run out is hidden until some of it is returned.</summary>
    public void UpdateQuantity(int amount, bool add)
    {
        pQuantity += add ? amount : -amount;
        ShowQuantity();
        if (pWidget != null)
            pWidget.Owner.Active = pQuantity > 0;
    }

    internal void ShowQuantity()
    {
        if (Find(inMenu.m_QuantityWidgetName) is not { } quantity || quantity == null)
            return;
        quantity.pVisible = pQuantity > 1 && !inMenu.m_MultiInstance;
        quantity.pText = $"{pQuantity}";
    }

    private UIWidget? Find(string name) => pWidget == null || name.Length == 0 ? null : pWidget.FindWidget(name);
}
