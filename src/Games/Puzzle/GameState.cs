namespace ZVQMiniGames.Puzzle;

/// <summary>How a puzzle has ended.</summary>
public enum GameState
{
    EXIT,
    GAME_COMPLETE,
}
