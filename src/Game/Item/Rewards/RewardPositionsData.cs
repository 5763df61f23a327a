namespace DEZidaz;

/// <summary>Where so many entries lie.</summary>
[SceneRecord]
public class RewardPositionsData
{
    public List<Vector2> _Positions = [];
}
