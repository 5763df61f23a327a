namespace ZVQMiniGames.TraceMode;

/// <summary>Picture of a <see cref="SpriteSetAnim"/>, and the seconds until the next one.</summary>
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
