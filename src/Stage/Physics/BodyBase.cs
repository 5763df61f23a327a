namespace Zidaz;

/// <summary>What falls and is pushed in either world. It takes the solid colliders of its object and of those below with it.</summary>
public abstract class BodyBase : Component
{
    private Vector3 mSpeed;
    private Vector3 mTurning;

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

    /// <summary>What turns it in the next step, for as long as that lasts.</summary>
    private protected Vector3 Torque { get; set; }

    internal void PassTime(float seconds)
    {
        if (Torque != Vector3.Zero)
            Solid!.Push(Vector3.Zero, Torque);
        // What has come to rest stays asleep.
        if (!Solid!.Rigid.IsActive)
            return;
        Solid.Push(Pull * Solid.Rigid.Mass, Vector3.Zero);
        if (Drag > 0)
            Speed /= 1 + Drag * seconds;
        if (TurningDrag > 0)
            Turning /= 1 + TurningDrag * seconds;
    }

    internal void EndStep() => Torque = Vector3.Zero;
}
