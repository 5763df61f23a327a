namespace ZVQMiniGames.Dominoes;

/// <summary>A word on half a domino. Words with the same id fit together.</summary>
/// <param name="pData">The question that it came from.</param>
/// <param name="pClip">Says it.</param>
/// <param name="pAll">The words of the match, which are all written in one size.</param>
public sealed record RhymData(
    string pText,
    string pMatchId,
    Question? pData = null,
    SoundClip? pClip = null,
    string[]? pAll = null
);
