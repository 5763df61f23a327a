namespace Zidaz;

/// <summary>Base class of rigid bodies in 3D and 2D. A body includes the solid colliders of its object and of the objects below it.</summary>
public abstract class BodyBase : Component
{
    private Vector3 mSpeed;
    private Vector3 mTurning;

    /// <summary>If true, the body is only moved by code, and other bodies bounce off it.</summary>
    public bool IsKinematic { get; set; }

    public float Mass { get; set; } = 1;

    /// <summary>Linear drag. At 1, the speed drops to about a third within a second.</summary>
    public float Drag { get; set; }

    /// <summary>Angular drag, which slows the rotation in the same way.</summary>
    public float TurningDrag { get; set; }

    /// <summary>Velocity in units per second.</summary>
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

    /// <summary>Angular velocity in radians per second.</summary>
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

    /// <summary>The simulated rigid body, or null while this one isn't simulated. Speeds are preserved when it changes.</summary>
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

    /// <summary>Acceleration by gravity.</summary>
    internal abstract Vector3 Pull { get; }

    /// <summary>True while the physics simulation moves the body. False if it is hidden far outside the world.</summary>
    internal bool IsMoving => IsActive && !IsKinematic && ColliderWorld.Reaches(Transform.Position);

    /// <summary>Torque for the next step only.</summary>
    private protected Vector3 Torque { get; set; }

    internal void PassTime(float seconds)
    {
        if (Torque != Vector3.Zero)
            Solid!.Push(Vector3.Zero, Torque);
        // A body at rest stays asleep, so that it costs nothing.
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
