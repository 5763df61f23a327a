namespace DEZidaz;

[SceneRecord]
public class UIAnimSpriteInfo
{
    public Sprite? _Sprite;

    /// <summary>Seconds, unless the animation has a length of its own.</summary>
    public float _Time;
}
