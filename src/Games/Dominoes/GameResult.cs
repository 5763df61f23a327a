namespace ZVQMiniGames.Dominoes;

/// <summary>Of one player.</summary>
public enum GameResult
{
    Loss,
    Win,
    Tie,
}
