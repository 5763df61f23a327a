namespace ZVQMiniGames.Sorting.ConveyorBelt;

/// <summary>Of a tile, as it is seen.</summary>
public enum Side
{
    Top,
    Bottom,
    Left,
    Right,
}
