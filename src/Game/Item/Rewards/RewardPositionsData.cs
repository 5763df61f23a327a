namespace DEZidaz;

/// <summary>Layout for a certain number of rewards.</summary>
[SceneRecord]
public class RewardPositionsData
{
    public List<Vector2> _Positions = [];
}
