namespace ZVQMiniGames.Sorting.ConveyorBelt;

/// <summary>All kinds of tiles and chutes from which boards are made.</summary>
[SceneRecord]
public class TileTypeConfig
{
    public TileType[] _TileTypes = [];
    public ChuteType[] _ChuteTypes = [];
}
