namespace ZVQMiniGames.Dominoes;

/// <summary>A word for half a domino. Words with the same ID match.</summary>
/// <param name="pData">The question that the word comes from.</param>
/// <param name="pClip">Speaks the word.</param>
/// <param name="pAll">All words of the match, which share one font size.</param>
public sealed record RhymData(
    string pText,
    string pMatchId,
    Question? pData = null,
    SoundClip? pClip = null,
    string[]? pAll = null
);
