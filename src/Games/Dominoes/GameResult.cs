namespace ZVQMiniGames.Dominoes;

/// <summary>For the child. A tie counts as won.</summary>
public enum GameResult
{
    Loss,
    Win,
    Tie,
}
