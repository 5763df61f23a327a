namespace ZVQMiniGames.TraceMode;

/// <summary>Key frame of a Bézier path: a point, and the curve from it to the next one.</summary>
[SceneRecord]
public class BezierKey
{
    public Vector3 _StartPoint;
    public Vector3 _EndPoint;
    public Vector3 _ControlPointA;
    public Vector3 _ControlPointB;

    /// <summary>In seconds.</summary>
    public float _Time;

    /// <summary>Bends the curve into a gentle arc, a different one each time.</summary>
    public void GenerateRandomControlPoints()
    {
        var length = Vector3.Distance(_StartPoint, _EndPoint);
        _ControlPointA = _StartPoint + new Vector3(Part(), Part(), 0);
        _ControlPointB = new Vector3(_EndPoint.X - Part(), _EndPoint.Y - Part(), _StartPoint.Z);

        float Part() => Chance.Range(20, 40) / 100f * length;
    }
}
