namespace Zidaz;

/// <summary>From where a filled image grows.</summary>
public enum FillDirection
{
    Left,
    Right,
    Bottom,
    Top,
    Clockwise,
    Counterclockwise,
}
