namespace ZVQMiniGames.TraceMode;

/// <summary>Step of a fade: the opacity to reach, and the time that this takes.</summary>
[SceneRecord]
public class AnimAlphaKey
{
    public float _AlphaValue = 1;

    /// <summary>In seconds.</summary>
    public float _Duration;

    public AnimAlphaKey() { }

    public AnimAlphaKey(float value, float duration)
    {
        _AlphaValue = value;
        _Duration = duration;
    }
}
