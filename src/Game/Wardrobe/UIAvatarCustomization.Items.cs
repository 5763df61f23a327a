/*
 * Turns a selected item into textures on the edited look. SelectItem applies the item as a whole,
 * then splits its part type into the parts it dresses with PartsOf, gathers the texture names for
 * each with GetCustomizationItemData, and writes them with ApplyCustomizationItem. The flag
 * mUpdatedManyParts carries over from one selection to the next.
 */
namespace DEZidaz.Avatar;

/// <summary>Applies the textures of a selected item to the parts of the avatar that show them.</summary>
public partial class UIAvatarCustomization
{
    public void SelectItem(string partType, AvatarItemData? itemData)
    {
        if (itemData?.mItem is not { } item)
            return;
        // The flag holds what ApplyItems returned for the previous item. That item is undone
        // before the new one is applied; afterwards, RestoreAvatar would act on the new choice
        // too.
        if (mUpdatedManyParts)
        {
            pAvatarCustomization.RestoreAvatar(false, false);
            mUpdatedManyParts = false;
        }
        mUpdatedManyParts = pAvatarCustomization.ApplyItems(item, true, null);
        // PartsOf may return no parts, as for a bare hand. No texture is written then, but the tab
        // and the listeners still learn of the selection.
        foreach (var part in PartsOf(partType, item))
            ApplyCustomizationItem(GetCustomizationItemData(part, item));
        mCurrentTab?.ApplySelection(itemData);
        OnAvatarItemSelected?.Invoke(itemData);
    }

    public static CustomizationItemData GetCustomizationItemData(string partName, ItemData item)
    {
        var part = AvatarData.pPartSettings;
        var kind = AvatarData.pTextureSettings;
        var data = new CustomizationItemData { _PartName = partName };
        var isRight =
            partName == part.AVATAR_PART_FOOT_RIGHT
            || partName == part.AVATAR_PART_HAND_RIGHT
            || partName == part.AVATAR_PART_WRISTBAND_RIGHT
            || partName == part.AVATAR_PART_SHOULDERPAD_RIGHT;
        // Eyes fill _EyeTexture and leave _MainTexture unset, which is why ApplyCustomizationItem
        // reads a different field for them. A right half without a texture of its own falls
        // through to the common style.
        if (partName == part.AVATAR_PART_EYES)
            data._EyeTexture = item.GetTextureName(kind.TEXTURE_TYPE_EYES_OPEN);
        else if (isRight && item.GetTextureName(kind.TEXTURE_TYPE_STYLER) is { Length: > 0 } right)
            data._MainTexture = right;
        else
            data._MainTexture = item.GetTextureName(kind.TEXTURE_TYPE_STYLE);
        data._HighlightTexture = item.GetTextureName(kind.TEXTURE_TYPE_HIGHLIGHT);
        data._MaskTexture = item.GetTextureName(kind.TEXTURE_TYPE_MASK);
        data._DecalTexture = item.GetTextureName(TEXTURE_TYPE_DECAL);
        return data;
    }

    public void ApplyCustomizationItem(CustomizationItemData data)
    {
        if (pCustomAvatar is not { } look)
            return;
        var part = AvatarData.pPartSettings;
        var own = CustomAvatarState.pCustomAvatarSettings;
        var type = data._PartName;
        if (type == part.AVATAR_PART_HEAD)
            return;
        // Scars and eyes have no surface of their own here: their textures go to slots of the
        // head.
        if (type == part.AVATAR_PART_SCAR)
            look.SetTextureData(part.AVATAR_PART_HEAD, own.DECAL1, data._MainTexture);
        else if (type == part.AVATAR_PART_EYES)
        {
            look.SetTextureData(part.AVATAR_PART_HEAD, own.DETAILEYES, data._EyeTexture);
            look.SetTextureData(part.AVATAR_PART_HEAD, own.EYEMASK, data._MaskTexture);
        }
        else
        {
            // SelectItem passes single halves of feet and hands, which are written alone. A caller
            // that passes the whole pair gets three writes: the pair's name, left and right.
            string[] shown =
                type == part.AVATAR_PART_FEET ? [type, part.AVATAR_PART_FOOT_LEFT, part.AVATAR_PART_FOOT_RIGHT]
                : type == part.AVATAR_PART_HAND ? [type, part.AVATAR_PART_HAND_LEFT, part.AVATAR_PART_HAND_RIGHT]
                : [type];
            foreach (var half in shown)
                look.SetTextureData(half, own.DETAIL, data._MainTexture);
            // Mask and highlight are written for hair only.
            if (type != part.AVATAR_PART_HAIR)
                return;
            look.SetTextureData(type, own.MASK, data._MaskTexture);
            look.SetTextureData(type, own.HIGHLIGHT, data._HighlightTexture);
        }
    }

    /// <summary>Returns the parts that an item dresses. Of a pair, the right half is dressed only if there is a model for it.</summary>
    private static string[] PartsOf(string type, ItemData item)
    {
        var part = AvatarData.pPartSettings;
        var hasRight = !string.IsNullOrEmpty(item.Geometry2);
        // Wristbands and shoulder pads get both halves, whether or not the item has a second
        // model.
        if (type == part.AVATAR_PART_WRISTBAND)
            return [part.AVATAR_PART_WRISTBAND_LEFT, part.AVATAR_PART_WRISTBAND_RIGHT];
        if (type == part.AVATAR_PART_SHOULDERPAD)
            return [part.AVATAR_PART_SHOULDERPAD_LEFT, part.AVATAR_PART_SHOULDERPAD_RIGHT];
        if (type == part.AVATAR_PART_FEET)
            return hasRight ? [part.AVATAR_PART_FOOT_LEFT, part.AVATAR_PART_FOOT_RIGHT] : [part.AVATAR_PART_FOOT_LEFT];
        // A wing item is treated like a hand item and dresses the hand parts.
        if (type != part.AVATAR_PART_HAND && type != part.AVATAR_PART_WING)
            return [type];
        if (AvatarDataPart.IsBare(item.AssetName))
            return [];
        return hasRight ? [part.AVATAR_PART_HAND_LEFT, part.AVATAR_PART_HAND_RIGHT] : [part.AVATAR_PART_HAND_LEFT];
    }
}
