namespace ZVQMiniGames.TraceMode;

/// <summary>A step of an effect that changes the size.</summary>
[SceneRecord]
public class AnimScaleKey
{
    public Vector3 _ScaleValue = Vector3.One;

    /// <summary>Seconds.</summary>
    public float _Duration;

    public AnimScaleKey() { }

    public AnimScaleKey(Vector3 value, float duration)
    {
        _ScaleValue = value;
        _Duration = duration;
    }
}
