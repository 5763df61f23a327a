namespace ZVQMiniGames;

/// <summary>Corner from which a game counts tiles. The layout doesn't depend on it.</summary>
public enum StartPoint
{
    TOPLEFT,
    BOTTOMLEFT,
}
