namespace ZVQMiniGames.TraceMode;

/// <summary>Key-frame animation that moves its object along Bézier curves, in one plane.</summary>
public class AnimPositionBezier : AnimBase
{
    public BezierKey[] _Keys;
    public bool _GenerateRandomControlPoints = true;

    private float mBezierZValue;

    public override void Play()
    {
        if (_Keys.Length > 0)
            mBezierZValue = _Keys[0]._StartPoint.Z;
        base.Play();
    }

    public override void CalculateLength()
    {
        base.CalculateLength();
        for (var i = 0; i < _Keys.Length - 1; i++)
        {
            _Keys[i]._EndPoint = _Keys[i + 1]._StartPoint;
            if (_GenerateRandomControlPoints)
                _Keys[i].GenerateRandomControlPoints();
        }
    }

    protected override IEnumerable<float> KeyTimes() => _Keys.Select(key => key._Time);

    protected override void Apply() => mTransform.Position = GetPosition();

    private Vector3 GetPosition()
    {
        if (_Keys.Length == 0)
            return Vector3.Zero;
        var (from, _, way) = Locate([.. KeyTimes()]);
        var key = _Keys[from];
        var rest = 1 - way;
        var point =
            rest * rest * rest * key._StartPoint
            + 3 * rest * rest * way * key._ControlPointA
            + 3 * rest * way * way * key._ControlPointB
            + way * way * way * key._EndPoint;
        return point with { Z = mBezierZValue };
    }
}
