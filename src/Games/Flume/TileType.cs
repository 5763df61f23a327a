namespace ZVQMiniGames.Sorting.ConveyorBelt;

/// <summary>Kind of tile that can lie in a cell.</summary>
[SceneRecord]
public class TileType
{
    public string _TileTypeName = "";
    public TileSize _TileTypeSize;
    public Template _TileTypeObject;
}
