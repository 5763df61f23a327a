namespace DEZidaz;

/// <summary>The name label above a figure. It only moves along; what it could show more is left out.</summary>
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
