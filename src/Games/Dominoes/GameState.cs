namespace ZVQMiniGames.Dominoes;

/// <summary>Phase of a match.</summary>
public enum GameState
{
    None,
    InProgress,
    End,
}
