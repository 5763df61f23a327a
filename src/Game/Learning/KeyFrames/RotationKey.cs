namespace ZVQMiniGames.TraceMode;

[SceneRecord]
public class RotationKey
{
    /// <summary>Seconds.</summary>
    public float _Time;
    public Vector3 _Rotation;
}
