namespace ZVQMiniGames.Sequence.ChompelSpelling;

/// <summary>Whether the hopper can enter a tile.</summary>
public enum TileType
{
    /// <summary>The hopper can enter the tile and meets what sits there.</summary>
    Walkable = 0,
    Blocked = 1,
}
