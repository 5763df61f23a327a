namespace DEZidaz;

/// <summary>Size of the picture for one type of reward.</summary>
[SceneRecord]
public class SpriteSizeData
{
    public int _PointType;
    public Vector2 _SpriteSize;
}
