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

    // White hair, which lies over that of the picture in the color of the child.
    private readonly ItemTextureResData mHair = new();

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
        if (HasHead(item))
            mHair.Init(item.IconName + "-hair");
    }

    /// <summary>Does nothing, since pictures are sharp at any size.</summary>
    public void SetPixelPerfect(bool inPixelPerfect) { }

    /// <summary>Shows the child's hair color, and another picture if the skin color has changed enough.</summary>
    public void FollowColors()
    {
        TintHair();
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

    // The hair is in the picture's archive.
    public override void OnBundleReady(string inURL, Archive? inBundle)
    {
        mHair.OnBundleReady(inURL, inBundle);
        base.OnBundleReady(inURL, inBundle);
    }

    public override void OnAllDownloaded()
    {
        if (pWidget == null)
            return;
        ShowLoadingItem(false);
        base.OnAllDownloaded();
        TintHair();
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

    // Hair, heads and face paint are shown on a whole head.
    private static bool HasHead(ItemData item)
    {
        var part = AvatarData.pPartSettings;
        return item.IconName is { Length: > 0 }
            && !AvatarDataPart.IsBare(item.AssetName)
            && AvatarData.GetItemPartType(item) is var type
            && (type == part.AVATAR_PART_HAIR || type == part.AVATAR_PART_HEAD || type == part.AVATAR_PART_FACEMASK);
    }

    private void TintHair()
    {
        if (
            pWidget is not UIAvatarItemWidget card
            || card._Hair.OrNull() is not { } hair
            || CustomAvatarState.mCurrentInstance is not { } look
        )
            return;
        hair.Texture = mHair._Texture;
        hair.Color = look.mColors[CustomAvatarState.pCustomAvatarSettings.HAIRCOLOR_INDEX];
        var hasHair = hair.Texture != null;
        // A hidden card only stores this for when it is shown. Otherwise, clothes would get a patch in the color of the hair.
        if (card.FindGraphicState(hair) is { } state)
            state.pOriginallyEnabled = hasHair;
        hair.Enabled = hasHair && card.pVisibleInHierarchy;
    }

    // A head has a skin color like the child's.
    private static string PictureOf(ItemData item)
    {
        var picture = item.IconName ?? "";
        if (!HasHead(item) || CustomAvatarState.mCurrentInstance is not { } look)
            return picture;
        var skin = look.mColors[CustomAvatarState.pCustomAvatarSettings.SKINCOLOR_INDEX];
        return skin.Brightness >= Light ? picture : picture + (skin.Brightness >= Brown ? "-brown" : "-dark");
    }
}
