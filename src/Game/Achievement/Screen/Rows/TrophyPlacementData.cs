namespace DEZidaz;

/// <summary>Layout of the stars for achievements with a certain number of levels.</summary>
[SceneRecord]
public class TrophyPlacementData
{
    public TrophySizePositionData[] _TrophySizePositionData = [];
}
