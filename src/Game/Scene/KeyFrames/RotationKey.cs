namespace ZVQMiniGames.TraceMode;

/// <summary>Key frame of <see cref="AnimRotation"/>.</summary>
[SceneRecord]
public class RotationKey
{
    /// <summary>In seconds.</summary>
    public float _Time = 1;
    public Vector3 _Rotation = Vector3.One;
}
