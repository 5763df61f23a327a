namespace ZVQMiniGames.Dominoes;

/// <summary>How far a match has come.</summary>
public enum GameState
{
    None,
    InProgress,
    End,
}
