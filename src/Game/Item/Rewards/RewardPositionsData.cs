namespace DEZidaz;

/// <summary>Where rewards lie when there are as many of them as of these places.</summary>
[SceneRecord]
public class RewardPositionsData
{
    public List<Vector2> _Positions = [];
}
