namespace ZVQMiniGames.Calendar;

/// <summary>What the child does with the calendar: it mends it, then it plans the month.</summary>
public enum GameMode
{
    None = 0,
    Build = 1,
    QA = 2,
}
