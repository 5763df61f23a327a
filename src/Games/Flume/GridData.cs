namespace ZVQMiniGames.Sorting.ConveyorBelt;

/// <summary>A cell that isn't empty.</summary>
[SceneRecord]
public class GridData
{
    public string _TileType = TileData.EmptyTile;
    public string _ChuteType = TileData.NoChute;

    /// <summary>The row, from the top, and the column, from the left.</summary>
    public int _X;
    public int _Y;
}
