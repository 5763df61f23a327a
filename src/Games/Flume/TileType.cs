namespace ZVQMiniGames.Sorting.ConveyorBelt;

/// <summary>What can lie in a cell.</summary>
[SceneRecord]
public class TileType
{
    public string _TileTypeName = "";
    public TileSize _TileTypeSize;
    public Template _TileTypeObject;
}
