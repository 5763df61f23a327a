namespace ZVQMiniGames.Sequence.ChompelSpelling;

public enum TileType
{
    /// <summary>The hopper gets onto it, and meets what sits there.</summary>
    Walkable = 0,
    Blocked = 1,
}
