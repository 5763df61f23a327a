namespace ZVQMiniGames.Dominoes;

/// <summary>Where the chain can go on, and with what.</summary>
public readonly record struct OpenEnd(TileIndex pIndex, RhymData pWord);
