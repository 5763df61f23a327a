namespace DEZidaz.Pet.Hatching;

using DEZidaz.Graphics;

/// <summary>
/// Tool for painting eggs. Brush textures are white on a transparent background, fill textures are greyscale.
/// </summary>
[SceneRecord]
public class ColorToolData : ColorTool
{
    /// <summary>Minimum vertical distance between two strokes, in screen units; patterns need some room.</summary>
    public float _Spacing = 3;

    /// <summary>Mark that the pet's coat gets from this tool; empty to keep that of the last one.</summary>
    public string _CoatMark = "";
}
