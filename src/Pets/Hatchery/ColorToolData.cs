namespace DEZidaz.Pet.Hatching;

using DEZidaz.Graphics;

/// <summary>A way to paint an egg. Its strokes are white on nothing; what covers the egg is white and grey.</summary>
[SceneRecord]
public class ColorToolData : ColorTool
{
    /// <summary>How far the finger must move up or down until the next stroke, in units of the screen: patterns need their room.</summary>
    public float _Spacing = 3;
}
