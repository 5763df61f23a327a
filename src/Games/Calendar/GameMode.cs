namespace ZVQMiniGames.Calendar;

/// <summary>
/// Modes of the calendar game: the child completes the calendar (Build), then plans the month by answering questions (QA).
/// </summary>
public enum GameMode
{
    None = 0,
    Build = 1,
    QA = 2,
}
