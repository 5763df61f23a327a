namespace DEZidaz;

/// <summary>Where a level's star stands, and how large it is.</summary>
[SceneRecord]
public class TrophySizePositionData
{
    public Vector2 _Positions;
    public Vector2 _Size;
}
