namespace DEZidaz.Pet.Activity;

using DEZidaz.Tween;

/// <summary>A part of the tray, and how far it slides to come out.</summary>
[SceneRecord]
public class AnimInfo
{
    public RectTransform _AnimObject;
    public float _MoveDistance;
    public TweenParam _Param = new();
}
