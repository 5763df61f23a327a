namespace ZVQMiniGames.TraceMode;

/// <summary>Effect that moves its object to its place in a narrowing spiral.</summary>
public class SwirlIn : GUIBehaviourAnim
{
    private const float Near = .01f;

    public Vector3 _StartPos;
    public Vector3 _TargetPos;

    /// <summary>Speed of the rotation in degrees per second, and of the approach in units per second.</summary>
    public float _Speed = 10;
    public bool _Clockwise = true;
    public bool _IsPlaying;

    private Quaternion mActualRotation = Quaternion.Identity;

    public override void StartAnim()
    {
        Transform.Position = _StartPos;
        mActualRotation = Transform.LocalRotation;
        _IsPlaying = true;
    }

    protected override void Update()
    {
        if (!_IsPlaying)
            return;
        var step = _Speed * Clock.Delta;
        Transform.RotateAround(_TargetPos, Vector3.UnitZ, _Clockwise ? -step : step);
        if (Vector3.Distance(Transform.Position, _TargetPos) > Near)
        {
            Transform.Position = Maths.MoveTowards(Transform.Position, _TargetPos, step);
            return;
        }
        _IsPlaying = false;
        Transform.LocalRotation = mActualRotation;
        OnComplete();
    }
}
