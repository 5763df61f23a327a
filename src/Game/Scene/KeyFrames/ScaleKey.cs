namespace ZVQMiniGames.TraceMode;

[SceneRecord]
public class ScaleKey
{
    /// <summary>Seconds.</summary>
    public float _Time;
    public Vector3 _Keys = Vector3.One;
}
