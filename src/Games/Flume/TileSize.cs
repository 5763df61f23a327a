namespace ZVQMiniGames.Sorting.ConveyorBelt;

public enum TileSize
{
    ONE_TILE,

    /// <summary>Also covers the cells below it, right of it and between these.</summary>
    FOUR_TILE_BOX,
}
