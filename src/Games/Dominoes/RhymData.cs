namespace ZVQMiniGames.Dominoes;

/// <summary>A word on half a domino, and what it belongs to: words with the same id fit together.</summary>
public sealed record RhymData(string pText, string pMatchId, Question? pData = null, Answer? pAnswer = null);
