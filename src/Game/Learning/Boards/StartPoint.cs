namespace ZVQMiniGames;

/// <summary>The corner from which a game counts; the layout doesn't depend on it.</summary>
public enum StartPoint
{
    TOPLEFT,
    BOTTOMLEFT,
}
