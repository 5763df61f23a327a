namespace ZVQMiniGames.Dominoes;

/// <summary>Result of a match for one player.</summary>
public enum GameResult
{
    Loss,
    Win,
    Tie,
}
