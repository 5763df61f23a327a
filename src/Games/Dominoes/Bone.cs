namespace ZVQMiniGames.Dominoes;

/// <summary>The words of a domino.</summary>
public sealed record Bone(RhymData pLeft, RhymData pRight);
