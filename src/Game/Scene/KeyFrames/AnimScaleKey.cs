namespace ZVQMiniGames.TraceMode;

/// <summary>Step of a scaling effect: the scale to reach, and the time that this takes.</summary>
[SceneRecord]
public class AnimScaleKey
{
    public Vector3 _ScaleValue = Vector3.One;

    /// <summary>In seconds.</summary>
    public float _Duration;

    public AnimScaleKey() { }

    public AnimScaleKey(Vector3 value, float duration)
    {
        _ScaleValue = value;
        _Duration = duration;
    }
}
