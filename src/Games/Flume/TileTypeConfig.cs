namespace ZVQMiniGames.Sorting.ConveyorBelt;

/// <summary>All that a board can be made of.</summary>
[SceneRecord]
public class TileTypeConfig
{
    public TileType[] _TileTypes = [];
    public ChuteType[] _ChuteTypes = [];
}
