namespace DEZidaz;

using System.Globalization;

/// <summary>Item in the list of the wardrobe. Its picture and voice-over are loaded from archives.</summary>
public class AvatarItemData : BundleItemData
{
    /// <summary>Minimum brightness of a light skin, from 0 to 1.</summary>
    private const float Light = .7f;

    /// <summary>Minimum brightness of a brown skin; anything below is dark.</summary>
    private const float Brown = .45f;

    public int _ItemID = -1;
    public int _UserInventoryID = -1;
    public int _Quantity;

    /// <summary>Address of the item's model.</summary>
    public string _PrefResName = "";
    public string _TextResName = "";
    public ItemData? mItem;
    public UIAvatarItemsMenu? mAvatarItemsMenu;

    public AvatarItemData(UIAvatarItemsMenu menu, ItemData item, int quantity, int userInventoryID)
        : base(PictureOf(item), item.Rollover?.ResourceName ?? "")
    {
        mAvatarItemsMenu = menu;
        mItem = item;
        _Quantity = quantity;
        _ItemID = item.ItemID;
        _UserInventoryID = userInventoryID;
        _PrefResName = item.AssetName ?? "";
        _TextResName = item.Texture?.FirstOrDefault()?.TextureName ?? "";
    }

    /// <summary>Does nothing, since pictures are sharp at any size.</summary>
    public void SetPixelPerfect(bool inPixelPerfect) { }

    /// <summary>Loads another picture if the child's skin colour has changed enough.</summary>
    public void FollowSkin()
    {
        if (mItem == null || PictureOf(mItem) is var picture && picture == _ItemTextureData._ResFullName)
            return;
        _ItemTextureData.Init(picture);
        LoadResource();
    }

    public override void ShowLoadingItem(bool inShow)
    {
        base.ShowLoadingItem(inShow);
        if (pWidget is UIAvatarItemWidget widget)
            widget.pIsLoading = inShow;
    }

    public override void OnAllDownloaded()
    {
        if (pWidget == null)
            return;
        ShowLoadingItem(false);
        base.OnAllDownloaded();
        pWidget.SpeakWhenTapped(_Dlg);
        // The widget's name is the item's id, by which it can be found.
        pWidget.Name = _ItemID.ToString(CultureInfo.InvariantCulture);
        if (mAvatarItemsMenu == null)
            return;
        if (pWidget is UIAvatarItemWidget widget && _Quantity > 1 && !mAvatarItemsMenu._MultiInstance)
        {
            widget.pQuantityText = _Quantity.ToString(CultureInfo.InvariantCulture);
            widget.pIsQuantityVisible = true;
        }
        mAvatarItemsMenu.OnItemLoaded(this);
    }

    // Heads and hair are shown with a skin colour like the child's.
    private static string PictureOf(ItemData item)
    {
        var picture = item.IconName ?? "";
        var part = AvatarData.pPartSettings;
        var type = AvatarData.GetItemPartType(item);
        var hasHead = type == part.AVATAR_PART_HAIR || type == part.AVATAR_PART_HEAD;
        if (picture.Length == 0 || !hasHead || CustomAvatarState.mCurrentInstance is not { } look)
            return picture;
        var skin = look.mColors[CustomAvatarState.pCustomAvatarSettings.SKINCOLOR_INDEX];
        var brightness = .3f * skin.R + .59f * skin.G + .11f * skin.B;
        return brightness >= Light ? picture : picture + (brightness >= Brown ? "-brown" : "-dark");
    }
}
