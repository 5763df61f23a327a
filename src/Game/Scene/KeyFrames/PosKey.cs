namespace ZVQMiniGames.TraceMode;

/// <summary>Key frame of <see cref="AnimPosition"/>.</summary>
[SceneRecord]
public class PosKey
{
    /// <summary>In seconds.</summary>
    public float _Time;
    public Vector3 _Position;
}
