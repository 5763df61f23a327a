namespace Zidaz;

/// <summary>The 32 layers that objects can be on, by number and name.</summary>
public static class Layers
{
    public const int Default = 0;
    public const int IgnoreRaycast = 2;

    private static readonly string?[] Names =
    [
        "Default",
        "TransparentFX",
        "Ignore Raycast",
        "IgnoreGroundRay",
        "Water",
        "UI",
        "Wall",
        "Floor",
        "Avatar",
        "MMOAvatar",
        "Collectibles",
        "DraggedObject",
        "Marker",
        "Furniture",
        "2DNGUI",
        "3DNGUI",
        .. new string?[16],
    ];

    /// <summary>Returns the number of a layer, or -1 if the name is unknown.</summary>
    public static int Number(string name) => Array.IndexOf(Names, name);

    public static string Name(int number) => (uint)number < 32 ? Names[number] ?? "" : "";
}
