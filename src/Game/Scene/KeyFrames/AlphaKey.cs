namespace ZVQMiniGames.TraceMode;

[SceneRecord]
public class AlphaKey
{
    /// <summary>Seconds.</summary>
    public float _Time;
    public float _Alpha;
}
