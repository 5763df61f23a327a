namespace ZVQMiniGames.Dominoes;

/// <summary>How a match ended for one player.</summary>
public enum GameResult
{
    Loss,
    Win,
    Tie,
}
