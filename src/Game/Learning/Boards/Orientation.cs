namespace ZVQMiniGames;

/// <summary>Plane in which a board lies: upright (XY) or flat (XZ).</summary>
public enum Orientation
{
    XY,
    XZ,
}
