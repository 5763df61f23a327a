namespace ZVQMiniGames.TraceMode;

/// <summary>Key frame of <see cref="AnimSpriteAlpha"/>.</summary>
[SceneRecord]
public class AlphaKey
{
    /// <summary>In seconds.</summary>
    public float _Time;
    public float _Alpha;
}
