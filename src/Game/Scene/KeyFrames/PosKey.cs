namespace ZVQMiniGames.TraceMode;

[SceneRecord]
public class PosKey
{
    /// <summary>Seconds.</summary>
    public float _Time;
    public Vector3 _Position;
}
