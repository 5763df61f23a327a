namespace ZVQMiniGames.Sorting.ConveyorBelt;

/// <summary>Number of cells that a tile covers.</summary>
public enum TileSize
{
    ONE_TILE,

    /// <summary>Also covers the cells below it, to the right, and diagonally between them.</summary>
    FOUR_TILE_BOX,
}
