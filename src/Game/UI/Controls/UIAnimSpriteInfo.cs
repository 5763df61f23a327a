namespace DEZidaz;

/// <summary>Frame of a sprite animation.</summary>
[SceneRecord]
public class UIAnimSpriteInfo
{
    public Sprite? _Sprite;

    /// <summary>Time for which the frame is shown, in seconds. Ignored if the animation specifies its total length.</summary>
    public float _Time;
}
