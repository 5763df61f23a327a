/*
 * Loads the icon and model of one inventory item for its widget in the tray. LoadResource starts
 * both, OnBundleReady hands arriving bundles to the template data and the base class, and
 * OnAllDownloaded fills in the widget and sets pIsReady, without which the item can't be dragged.
 */
namespace DEZidaz;

/// <summary>Data of an item in the furniture tray. The item can be selected once its icon and its model have loaded.</summary>
public class RoomBuilderItemData : BundleItemData
{
    public UIMenu _Menu;
    public int _ItemID;
    public ItemTemplateResData _ItemTemplateData = new();
    public ItemData _Item;

    public RoomBuilderItemData(UIMenu menu, ItemData item)
        : base(item.IconName ?? "", "")
    {
        _Menu = menu;
        _ItemID = item.ItemID;
        _Item = item;
        // Wallpaper has no model, so its template data gets no asset name.
        if (!item.HasAttribute(Room.Furniture.Paper))
            _ItemTemplateData.Init(item.AssetName);
    }

    public override void OnAllDownloaded()
    {
        // The widget may be gone by the time loading ends; pIsReady is then not set here.
        if (pWidget.OrNull() is not { } widget)
            return;
        widget.pState = WidgetState.INTERACTIVE;
        if (widget.FindWidget("Quantity") is { } quantity)
        {
            var held = CommonInventoryData.pInstance?.GetQuantity(_ItemID) ?? 0;
            quantity.pText = $"{held}";
            // A single item shows no number, while three show "3".
            quantity.pVisible = held > 1;
        }
        if (widget.FindWidget("LoadingAnim") is { } loading)
            widget.RemoveWidget(loading, true);
        widget.pTexture = _IconTexture;
        pIsReady = true;
    }

    public override void OnBundleReady(string inURL, Archive? inBundle)
    {
        // A null bundle goes only to the base class.
        if (inBundle != null)
            _ItemTemplateData.OnBundleReady(inURL, inBundle);
        base.OnBundleReady(inURL, inBundle);
    }

    public override void LoadResource()
    {
        base.LoadResource();
        _ItemTemplateData.LoadBundle(this);
    }
}
