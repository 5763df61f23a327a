namespace ZVQMiniGames.TraceMode;

/// <summary>A step of an effect that fades.</summary>
[SceneRecord]
public class AnimAlphaKey
{
    public float _AlphaValue = 1;

    /// <summary>Seconds.</summary>
    public float _Duration;

    public AnimAlphaKey() { }

    public AnimAlphaKey(float value, float duration)
    {
        _AlphaValue = value;
        _Duration = duration;
    }
}
