namespace ZVQMiniGames.Sorting.ConveyorBelt;

/// <summary>What can stand at the board's edge, before a tile. It is made for the upper edge and looks into the board.</summary>
[SceneRecord]
public class ChuteType
{
    public string _ChuteTypeName = "";
    public Template _ChuteTypeObject;
}
