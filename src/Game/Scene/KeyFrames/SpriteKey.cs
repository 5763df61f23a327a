namespace ZVQMiniGames.TraceMode;

/// <summary>A picture, and the seconds until the next.</summary>
[SceneRecord]
public class SpriteKey
{
    public Sprite? _Sprite;
    public float _Duration;

    public SpriteKey() { }

    public SpriteKey(Sprite? sprite, float duration)
    {
        _Sprite = sprite;
        _Duration = duration;
    }
}
