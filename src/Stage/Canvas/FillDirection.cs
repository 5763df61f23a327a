namespace Zidaz;

/// <summary>Side from which a partly filled image grows, or the direction of rotation for a radial one.</summary>
public enum FillDirection
{
    Left,
    Right,
    Bottom,
    Top,
    Clockwise,
    Counterclockwise,
}
