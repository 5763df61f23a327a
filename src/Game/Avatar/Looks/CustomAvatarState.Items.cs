/*
 * Translates an item into entries of the texture and geometry dictionaries. ApplyItem chooses by
 * part name: paired parts go through SetData, which fills both halves, and some items end up as
 * layers on the head. Nothing is drawn here; the setters only mark the state as dirty, and
 * UpdateShaders shows the textures later.
 */
namespace DEZidaz;

/// <summary>Part of the class that applies items to a look.</summary>
public partial class CustomAvatarState
{
    /// <summary>Applies an item for a paired part, such as shoes: each half has its own geometry, and both have the same texture.</summary>
    public void SetData(string inSubPartOne, string inSubPartTwo, ItemData inItemData)
    {
        // The asset is the geometry of the first half and Geometry2 that of the second. An item
        // without one of them leaves the geometry of that half as it was.
        if (!string.IsNullOrEmpty(inItemData.AssetName))
            SetGeometryData(inSubPartOne, inItemData.AssetName);
        if (!string.IsNullOrEmpty(inItemData.Geometry2))
            SetGeometryData(inSubPartTwo, inItemData.Geometry2);
        foreach (var half in (string[])[inSubPartOne, inSubPartTwo])
            Take(half, pCustomAvatarSettings.DETAIL, inItemData, AvatarData.pTextureSettings.TEXTURE_TYPE_STYLE);
    }

    /// <summary>
    /// The part name of an item isn't always the part that changes. A scar, for example, is stored
    /// under the head with the property DECAL1, and a face decal under the head with DECAL2, so
    /// that the two can be worn together.
    /// </summary>
    public virtual void ApplyItem(ItemData inItem, string partName)
    {
        var part = AvatarData.pPartSettings;
        var own = pCustomAvatarSettings;
        var kind = AvatarData.pTextureSettings;
        if (partName == part.AVATAR_PART_SKIN)
            Take(partName, own.SKIN_COLOR, inItem, kind.TEXTURE_TYPE_SKIN);
        else if (partName == part.AVATAR_PART_SCAR)
            Take(part.AVATAR_PART_HEAD, own.DECAL1, inItem, kind.TEXTURE_TYPE_STYLE);
        else if (partName == part.AVATAR_PART_FACE_DECAL)
            Take(part.AVATAR_PART_HEAD, own.DECAL2, inItem, kind.TEXTURE_TYPE_STYLE);
        else if (partName == part.AVATAR_PART_WRISTBAND)
            SetData(part.AVATAR_PART_WRISTBAND_LEFT, part.AVATAR_PART_WRISTBAND_RIGHT, inItem);
        else if (partName == part.AVATAR_PART_SHOULDERPAD)
            SetData(part.AVATAR_PART_SHOULDERPAD_LEFT, part.AVATAR_PART_SHOULDERPAD_RIGHT, inItem);
        else if (partName == part.AVATAR_PART_FEET)
            SetData(part.AVATAR_PART_FOOT_LEFT, part.AVATAR_PART_FOOT_RIGHT, inItem);
        else if (partName == part.AVATAR_PART_HAND)
            SetData(part.AVATAR_PART_HAND_LEFT, part.AVATAR_PART_HAND_RIGHT, inItem);
        else
        {
            if (!string.IsNullOrEmpty(inItem.AssetName))
                SetGeometryData(partName, inItem.AssetName);
            // Eyes have no material of their own here: their two textures are layers of the head's
            // material, although a geometry is stored under the eyes.
            if (partName == part.AVATAR_PART_EYES)
            {
                Take(part.AVATAR_PART_HEAD, own.DETAILEYES, inItem, kind.TEXTURE_TYPE_EYES_OPEN);
                Take(part.AVATAR_PART_HEAD, own.EYEMASK, inItem, kind.TEXTURE_TYPE_MASK);
            }
            else if (partName != part.AVATAR_PART_HEAD)
                Take(partName, own.DETAIL, inItem, kind.TEXTURE_TYPE_STYLE);
            // Only hair has a mask and a highlight besides its style texture, so other parts are
            // finished here.
            if (partName != part.AVATAR_PART_HAIR)
                return;
            Take(partName, own.MASK, inItem, kind.TEXTURE_TYPE_MASK);
            Take(partName, own.HIGHLIGHT, inItem, kind.TEXTURE_TYPE_HIGHLIGHT);
        }
    }

    /// <summary>
    /// Looks up the item's texture of one kind and stores it under the part and the material
    /// property that shows it.
    /// </summary>
    private void Take(string part, string property, ItemData item, string kind) =>
        SetTextureData(part, property, item.GetTextureName(kind));
}
