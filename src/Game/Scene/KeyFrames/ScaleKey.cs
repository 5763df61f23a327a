namespace ZVQMiniGames.TraceMode;

/// <summary>Key frame of <see cref="AnimScale"/>.</summary>
[SceneRecord]
public class ScaleKey
{
    /// <summary>In seconds.</summary>
    public float _Time;
    public Vector3 _Keys = Vector3.One;
}
