namespace ZVQMiniGames.Sorting.ConveyorBelt;

/// <summary>Content of a cell that isn't empty, as saved with the board.</summary>
[SceneRecord]
public class GridData
{
    public string _TileType = TileData.EmptyTile;
    public string _ChuteType = TileData.NoChute;

    /// <summary>Row, counted from the top.</summary>
    public int _X;

    /// <summary>Column, counted from the left.</summary>
    public int _Y;
}
