namespace ZVQMiniGames.Sorting.ConveyorBelt;

/// <summary>
/// Kind of chute, which can stand at the edge of the board next to a tile. The template is made for the upper edge and faces into the
/// board.
/// </summary>
[SceneRecord]
public class ChuteType
{
    public string _ChuteTypeName = "";
    public Template _ChuteTypeObject;
}
