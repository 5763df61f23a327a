namespace DEZidaz;

/// <summary>Procedural look-at: turns an object, mostly the head of a figure, toward a target after its animation has posed it.</summary>
public class ObjectLookAt : Component
{
    private const float Ahead = 10;

    public Transform? _TargetObj;

    /// <summary>Greatest angle to the target in degrees; targets beyond it aren't followed.</summary>
    public float _MaxAngle = 100;

    /// <summary>Turning speed in degrees per tick.</summary>
    public float _LookAtSpeed = 3;

    /// <summary>Speed at which the look-at is blended in and out: 4 takes a quarter of a second.</summary>
    public float _EnableSpeed = 4;
    public float _RemainingDisableTime;

    private float mWeight;
    private Quaternion mLastTargetLookAtRot = Quaternion.Identity;
    private Vector3? mTargetPoint;

    protected override void LateUpdate()
    {
        _RemainingDisableTime = Math.Max(0, _RemainingDisableTime - Clock.Delta);
        if (_RemainingDisableTime > 0)
            return;
        var target = mTargetPoint ?? (_TargetObj == null ? null : _TargetObj.Position);
        var wanted = Maths.Look((target ?? Transform.Position + Transform.Forward * Ahead) - Transform.Position);
        var reached = target != null && Maths.Angle(wanted, Transform.Rotation) <= _MaxAngle;
        mWeight = Maths.MoveTowards(mWeight, reached ? 1 : 0, _EnableSpeed * Clock.Delta);
        if (mWeight > 0)
        {
            wanted = Maths.TurnTowards(mLastTargetLookAtRot, wanted, _LookAtSpeed);
            Transform.Rotation = Quaternion.Slerp(Transform.Rotation, wanted, mWeight);
        }
        mLastTargetLookAtRot = wanted;
    }

    public void LookAt(Transform? Obj)
    {
        _TargetObj = Obj;
        mTargetPoint = null;
    }

    public void LookAt(Vector3 Point) => mTargetPoint = Point;

    /// <summary>Stops looking at a point; the target object, if any, takes over.</summary>
    public void DisableLookAt(bool Inmediate)
    {
        mTargetPoint = null;
        if (Inmediate)
            mWeight = 0;
    }

    public void TimedDisable(float time) => _RemainingDisableTime = time;
}
