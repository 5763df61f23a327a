namespace Zidaz;

/// <summary>What falls and is pushed in either world. It takes the solid colliders of its object and of those below with it.</summary>
public abstract class BodyBase : Component
{
    private Vector3 mSpeed;
    private Vector3 mTurning;
    private Vector3 mForce;
    private Vector3 mTorque;
    private Vector3 mTurningImpulse;

    /// <summary>Moved by code alone; others bounce off it.</summary>
    public bool IsKinematic { get; set; }

    public float Mass { get; set; } = 1;

    /// <summary>How fast it gets slower by itself: at 1 by two thirds in a second.</summary>
    public float Drag { get; set; }

    /// <summary>The same for its turning.</summary>
    public float TurningDrag { get; set; }

    /// <summary>In units a second.</summary>
    private protected Vector3 Speed
    {
        get => Solid == null ? mSpeed : Solid.Velocity;
        set
        {
            mSpeed = value;
            if (Solid != null)
                Solid.Velocity = value;
        }
    }

    /// <summary>In radians a second.</summary>
    private protected Vector3 Turning
    {
        get => Solid == null ? mTurning : Solid.Turning;
        set
        {
            mTurning = value;
            if (Solid != null)
                Solid.Turning = value;
        }
    }

    private protected Vector3 Middle => Solid == null ? Transform.Position : Solid.Middle;

    /// <summary>It in the simulation, while that moves it. The speed outlasts both coming and going.</summary>
    internal SolidThing? Solid
    {
        get;
        set
        {
            var speed = Speed;
            var turning = Turning;
            field = value;
            Speed = speed;
            Turning = turning;
        }
    }

    /// <summary>The gravity that it feels.</summary>
    internal abstract Vector3 Pull { get; }

    /// <summary>False also for what is hidden far outside the world.</summary>
    internal bool IsMoving => IsActive && !IsKinematic && ColliderWorld.Reaches(Transform.Position);

    /// <summary>What pushes it in the next step, for as long as that lasts.</summary>
    private protected void Push(Vector3 force, Vector3 torque)
    {
        mForce += force;
        mTorque += torque;
    }

    private protected void Knock(Vector3 impulse, Vector3 turning)
    {
        Speed += impulse / Math.Max(Mass, 1e-3f);
        mTurningImpulse += turning;
    }

    internal void BeginStep()
    {
        if (mTurningImpulse != Vector3.Zero)
            Solid!.Knock(mTurningImpulse);
        mTurningImpulse = Vector3.Zero;
    }

    internal void PassTime(float seconds)
    {
        if (mForce != Vector3.Zero || mTorque != Vector3.Zero)
            Solid!.Push(mForce, mTorque);
        // What has come to rest stays asleep.
        if (!Solid!.Rigid.IsActive)
            return;
        Solid.Push(Pull * Solid.Rigid.Mass, Vector3.Zero);
        if (Drag > 0)
            Speed /= 1 + Drag * seconds;
        if (TurningDrag > 0)
            Turning /= 1 + TurningDrag * seconds;
    }

    internal void EndStep()
    {
        mForce = Vector3.Zero;
        mTorque = Vector3.Zero;
    }
}
