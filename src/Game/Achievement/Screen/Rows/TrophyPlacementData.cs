namespace DEZidaz;

/// <summary>The places of all stars of a title with so many levels.</summary>
[SceneRecord]
public class TrophyPlacementData
{
    public TrophySizePositionData[] _TrophySizePositionData = [];
}
