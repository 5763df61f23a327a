namespace DEZidaz;

/// <summary>Applies the items that are selected in a tab to the child's avatar.</summary>
[SceneRecord]
public class UIAvatarPartChangerData : AvatarPartChanger
{
    public void ApplySelection(AvatarItemData? itemData)
    {
        if (itemData?.mItem is not { } item)
            return;
        if (item.Relationship?.Any(link => link.Type == AvatarData.GroupParent) == true)
        {
            if (AvatarDataPart.IsBare(item.AssetName))
                return;
            _SaveDefault = true;
            AvatarData.SetGroupPart(item.ItemID, false);
            return;
        }
        var part = AvatarData.pPartSettings;
        if (_PrtTypeName == part.AVATAR_PART_TAIL)
        {
            ApplyGeom(itemData);
            AvatarData.RestoreCurrentPartCheckBundle(_PrtTypeName);
            return;
        }
        var changed = ChangedTypes(part);
        if (changed.Length == 0)
            return;
        if (_PrtTypeName != part.AVATAR_PART_HEAD && AvatarData.IsDefaultSaved(_PrtTypeName))
            AvatarData.RestoreDefault();
        ApplySelection(AvatarData.pInstanceInfo, itemData._PrefResName, item);
        foreach (var type in changed)
            AvatarData.RestoreCurrentPartCheckBundle(type);
    }

    public void ApplyGeom(AvatarItemData itemData)
    {
        ApplyGeomWIndex(AvatarData.pInstanceInfo, itemData._PrefResName, 0);
        if (itemData.mItem?.Geometry2 is { Length: > 0 } second)
            ApplyGeomWIndex(AvatarData.pInstanceInfo, second, 1);
    }

    public void ApplyPreset(AvatarItemData itemData)
    {
        if (itemData.mItem is { } item)
            ApplyPreset(AvatarData.pInstanceInfo, item);
    }

    /// <summary>Returns the parts to update after a selection in this tab; none for tabs without parts of their own.</summary>
    private string[] ChangedTypes(AvatarPartSettings part)
    {
        if (_PrtTypeName == part.AVATAR_PART_HEAD)
            return [part.AVATAR_PART_HEAD, part.AVATAR_PART_MOUTH, part.AVATAR_PART_SKIN, part.AVATAR_PART_EYES];
        string[] simple =
        [
            part.AVATAR_PART_LEGS,
            part.AVATAR_PART_FEET,
            part.AVATAR_PART_TOP,
            part.AVATAR_PART_HAIR,
            part.AVATAR_PART_HAT,
            part.AVATAR_PART_FACEMASK,
            part.AVATAR_PART_HAND_PROP_RIGHT,
            part.AVATAR_PART_BACK,
            part.AVATAR_PART_WRISTBAND,
            part.AVATAR_PART_HAND,
            part.AVATAR_PART_SHOULDERPAD,
            part.AVATAR_PART_EYES,
            part.AVATAR_PART_MOUTH,
            part.AVATAR_PART_SKIN,
        ];
        return simple.Contains(_PrtTypeName) ? [_PrtTypeName] : [];
    }
}
