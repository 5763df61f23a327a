namespace ZVQMiniGames.Dominoes;

/// <summary>How a domino lies: which word on which place, and at which end of the chain.</summary>
public readonly record struct Placement(Bone pBone, DominoTile pSlot, RhymData pFirst, RhymData pSecond, int pEnd);
