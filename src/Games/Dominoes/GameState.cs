namespace ZVQMiniGames.Dominoes;

/// <summary>Of a match.</summary>
public enum GameState
{
    None,
    InProgress,
    End,
}
