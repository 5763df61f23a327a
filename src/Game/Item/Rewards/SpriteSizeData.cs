namespace DEZidaz;

[SceneRecord]
public class SpriteSizeData
{
    public int _PointType;
    public Vector2 _SpriteSize;
}
