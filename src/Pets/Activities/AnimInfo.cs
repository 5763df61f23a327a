namespace DEZidaz.Pet.Activity;

using DEZidaz.Tween;

/// <summary>A panel of the tray and the distance that it slides when the tray opens.</summary>
[SceneRecord]
public class AnimInfo
{
    public RectTransform _AnimObject;
    public float _MoveDistance;
    public TweenParam _Param = new();
}
