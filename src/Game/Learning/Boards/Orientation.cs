namespace ZVQMiniGames;

/// <summary>Whether a board stands or lies.</summary>
public enum Orientation
{
    XY,
    XZ,
}
