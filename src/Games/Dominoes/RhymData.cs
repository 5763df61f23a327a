namespace ZVQMiniGames.Dominoes;

/// <summary>A word on half a domino. Words with the same id fit together.</summary>
/// <param name="pData">The question that it came from.</param>
/// <param name="pClip">Says it.</param>
/// <param name="pWidest">The word of the match that sets the size of all letters; itself without any.</param>
public sealed record RhymData(
    string pText,
    string pMatchId,
    Question? pData = null,
    SoundClip? pClip = null,
    string? pWidest = null
);
