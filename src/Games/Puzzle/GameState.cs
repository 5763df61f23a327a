namespace ZVQMiniGames.Puzzle;

/// <summary>How a child has left a puzzle.</summary>
public enum GameState
{
    EXIT,
    GAME_COMPLETE,
}
