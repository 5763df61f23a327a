namespace DEZidaz;

/// <summary>What nothing in the game asks for at present, and the name label above a figure, which only moves along.</summary>
public partial class AvatarData
{
    private static readonly string[] LabelPaths = ["QRAvatar/DisplayName", "Sprite/DisplayName", "DisplayName"];

    public static Transform? GetDisplayNameObj(SceneObject avatar)
    {
        foreach (var path in LabelPaths)
            if (avatar.FindChild(path) is { } label)
                return label.Transform;
        return null;
    }

    public static Transform? GetGroupNameObj(SceneObject avatar) => PartOfLabel(avatar, "GroupName");

    public static Transform? GetDEZStarsObj(SceneObject avatar) => PartOfLabel(avatar, "DEZStarsIcon");

    public static Vector3 GetDisplayNameLocalPosition(SceneObject avatar) =>
        GetDisplayNameObj(avatar) is { } label ? label.LocalPosition : default;

    public static void SetDisplayNameLocalPosition(SceneObject avatar, Vector3 offset)
    {
        if (GetDisplayNameObj(avatar) is { } label)
            label.LocalPosition = offset;
    }

    public static string GetParentPartType(string partType) => AvatarPartPlace.Of(partType).ParentType;

    /// <summary>Whether the child wears something that it owns of a category.</summary>
    public static bool HasItemOfCategory(int categoryID, string partType) =>
        pInstanceInfo.mInstance is { } own
        && CommonInventoryData.pInstance is { } inventory
        && own.Parts.Any(part =>
            (partType.Length == 0 || part.PartType == partType)
            && inventory.GetItemDataFromGeometry(part.Geometries?.OfType<string>().ToArray(), categoryID) != null
        );

    /// <summary>Puts an item into the child's right hand, for good.</summary>
    public static void AttachRightHandProp(int itemID) => SetPartsByItemIDs(pInstanceInfo, [itemID], true);

    /// <summary>Shows what the right hand holds, or hides it.</summary>
    public static void UseHandPropRight(InstanceInfo instanceInfo, bool restore)
    {
        var prop = pPartSettings.AVATAR_PART_HAND_PROP_RIGHT;
        if (!PartHasGeo(instanceInfo, prop))
            return;
        if (restore)
            RestoreCurrentPart(instanceInfo, prop);
        else
            RemoveCurrentPart(instanceInfo, prop);
    }

    public static void ApplyAvatarRankStyle(SceneObject? inAvatar, Color rColor)
    {
        if (inAvatar == null)
            return;
        foreach (var renderer in inAvatar.GetAllBelow<Renderer>())
            FigureParts.PaintRank(renderer, rColor);
    }

    // These have no effect here.
    public static void SetDisplayNameVisible(SceneObject avatar, bool visible, bool isOwn) { }

    public static void SetDEZStarsVisible(SceneObject avatar, bool visible) { }

    public static void SetGroupNameVisible(SceneObject avatar, bool visible) { }

    public static void AddRankToDisplayName(SceneObject avatar, string? url) { }

    public static void AddCountryToDisplayName(SceneObject avatar, string? url) { }

    public static void AddMoodToDisplayName(SceneObject avatar, string? url) { }

    public static void SetDisplayName(SceneObject avatar, string name) { }

    public static void CheckHelmetHair() { }

    private static Transform? PartOfLabel(SceneObject avatar, string name) =>
        GetDisplayNameObj(avatar) is { } label && label.Owner.FindChild(name) is { } part ? part.Transform : null;
}
