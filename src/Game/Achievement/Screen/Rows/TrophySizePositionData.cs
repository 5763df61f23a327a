namespace DEZidaz;

/// <summary>Position and size of one level's star.</summary>
[SceneRecord]
public class TrophySizePositionData
{
    public Vector2 _Positions;
    public Vector2 _Size;
}
