/*
 * Turns an item chosen for the part type in _PrtTypeName into entries of an avatar's record:
 * geometry, style textures and attributes. ApplySelection decides which of these the type needs
 * and calls ApplyGeometry, ApplyPreset and ApplyAttributes accordingly; an outfit is recorded only
 * as a group with its attributes. _PrtTypeName has to be set before, since it selects the steps
 * and is the key under which geometry and attributes are written.
 */
namespace DEZidaz;

/// <summary>Writes a chosen item into a figure's record, as a certain part type. The caller then has to put the part on.</summary>
[SceneRecord]
public class AvatarPartChanger
{
    public string _PrtTypeName = "";

    /// <summary>Keeps the part that was worn before in the record, until the defaults are restored.</summary>
    public bool _SaveDefault;

    public void ApplySelection(AvatarData.InstanceInfo instanceInfo, string? resName, ItemData itemData)
    {
        if (itemData.Relationship?.Any(link => link.Type == AvatarData.GroupParent) == true)
        {
            AvatarData.SetGroupPart(instanceInfo, itemData.ItemID);
            ApplyAttributes(instanceInfo, itemData);
            return;
        }
        var part = AvatarData.pPartSettings;
        // The head is in this list and in the one below, so it gets both geometry and a preset. A
        // type in neither list, such as the wings, gets only its attributes.
        var hasShape = IsOneOf(
            part.AVATAR_PART_LEGS,
            part.AVATAR_PART_FEET,
            part.AVATAR_PART_TOP,
            part.AVATAR_PART_HAIR,
            part.AVATAR_PART_HAT,
            part.AVATAR_PART_FACEMASK,
            part.AVATAR_PART_HAND_PROP_RIGHT,
            part.AVATAR_PART_WRISTBAND,
            part.AVATAR_PART_SHOULDERPAD,
            part.AVATAR_PART_BACK,
            part.AVATAR_PART_HEAD
        );
        if (hasShape)
            ApplyGeometry(instanceInfo, resName, itemData);
        if (IsOneOf(part.AVATAR_PART_HEAD, part.AVATAR_PART_EYES, part.AVATAR_PART_MOUTH, part.AVATAR_PART_SKIN))
            ApplyPreset(instanceInfo, itemData);
        ApplyAttributes(instanceInfo, itemData);
        if (IsOneOf(part.AVATAR_PART_BACK))
            UpdatePartShader(_PrtTypeName);
    }

    public void ApplyGeometry(AvatarData.InstanceInfo instanceInfo, string? resName, ItemData itemData)
    {
        // Slot 0 takes the name that the caller chose, slot 1 the item's second geometry. Without
        // a second one, slot 1 isn't written.
        ApplyGeomWIndex(instanceInfo, resName, 0);
        if (!string.IsNullOrEmpty(itemData.Geometry2))
            ApplyGeomWIndex(instanceInfo, itemData.Geometry2, 1);
    }

    /// <summary>Sets one slot from "folder/bundle/asset" or "NULL"; ignores anything else.</summary>
    public void ApplyGeomWIndex(AvatarData.InstanceInfo instanceInfo, string? resName, int idx)
    {
        var name = AvatarDataPart.IsBare(resName) ? AvatarDataPart.Bare : AvatarData.NameInRecord(resName);
        // Nothing usable was named, so the slot keeps its entry instead of getting an empty one.
        if (name.Length == 0)
            return;
        if (_SaveDefault)
            AvatarData.SetGeometrySaveDefault(_PrtTypeName, name, idx);
        else
            AvatarData.SetGeometry(instanceInfo, _PrtTypeName, name, idx);
    }

    /// <summary>Applies the eyes, mouth and skin that come with an item.</summary>
    public void ApplyPreset(AvatarData.InstanceInfo instanceInfo, ItemData itemData)
    {
        var part = AvatarData.pPartSettings;
        var kind = AvatarData.pTextureSettings;
        var slot = AvatarData.pGeneralSettings;
        string Picture(string type) => itemData.GetTextureNameNoPath(type);
        void Set(string type, string picture, int index)
        {
            // An empty name means that the item lacks this picture. The slot then stays as it was,
            // so an item can bring, for example, only a skin.
            if (picture.Length > 0)
                AvatarData.SetStyleTexture(instanceInfo, type, picture, index);
        }

        Set(part.AVATAR_PART_EYES, Picture(kind.TEXTURE_TYPE_EYES_OPEN), slot.OPEN_INDEX);
        Set(part.AVATAR_PART_EYES, Picture(kind.TEXTURE_TYPE_EYES_CLOSED), slot.CLOSED_INDEX);
        var open = Picture(kind.TEXTURE_TYPE_MOUTH_OPEN);
        Set(part.AVATAR_PART_MOUTH, open, slot.OPEN_INDEX);
        // Without a closed mouth, the open one fills both slots, so that the closed mouth of an
        // earlier item doesn't remain. If both are missing, Set skips both.
        Set(
            part.AVATAR_PART_MOUTH,
            Picture(kind.TEXTURE_TYPE_MOUTH_CLOSED) is { Length: > 0 } closed ? closed : open,
            slot.CLOSED_INDEX
        );
        Set(part.AVATAR_PART_SKIN, Picture(kind.TEXTURE_TYPE_SKIN), slot.PRIMARY_INDEX);
    }

    public void ApplyAttributes(AvatarData.InstanceInfo instanceInfo, ItemData itemData) =>
        AvatarData.SetAttributes(instanceInfo, _PrtTypeName, itemData.Attribute);

    public void UpdatePartShader(string part)
    {
        // Works on the current avatar, not on a record passed in, and does nothing without an
        // avatar or a current look.
        if (AvAvatar.pObject != null)
            CustomAvatarState.mCurrentInstance?.UpdatePartShader(AvAvatar.pObject, part, null);
    }

    private bool IsOneOf(params ReadOnlySpan<string> types) => types.Contains(_PrtTypeName);
}
