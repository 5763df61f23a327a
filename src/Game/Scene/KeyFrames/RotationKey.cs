namespace ZVQMiniGames.TraceMode;

[SceneRecord]
public class RotationKey
{
    /// <summary>Seconds.</summary>
    public float _Time = 1;
    public Vector3 _Rotation = Vector3.One;
}
