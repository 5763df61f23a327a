namespace Zidaz;

/// <summary>Base class of rigid bodies in 3D and 2D. A body includes the solid colliders of its object and of the objects below it.</summary>
public abstract class BodyBase : Component
{
    private Vector3 mLinearVelocity;
    private Vector3 mAngularVelocity;

    /// <summary>If true, the body is only moved by code, and other bodies bounce off it.</summary>
    public bool IsKinematic { get; set; }

    public float Mass { get; set; } = 1;

    /// <summary>Linear drag. At 1, the speed drops to about a third within a second.</summary>
    public float Drag { get; set; }

    /// <summary>Angular drag, which slows the rotation in the same way.</summary>
    public float TurningDrag { get; set; }

    /// <summary>Velocity in units per second.</summary>
    private protected Vector3 LinearVelocity
    {
        get => Simulated == null ? mLinearVelocity : Simulated.Velocity;
        set
        {
            mLinearVelocity = value;
            if (Simulated != null)
                Simulated.Velocity = value;
        }
    }

    /// <summary>Angular velocity in radians per second.</summary>
    private protected Vector3 AngularVelocity
    {
        get => Simulated == null ? mAngularVelocity : Simulated.AngularVelocity;
        set
        {
            mAngularVelocity = value;
            if (Simulated != null)
                Simulated.AngularVelocity = value;
        }
    }

    /// <summary>The simulated rigid body, or null while this one isn't simulated. Speeds are preserved when it changes.</summary>
    internal SimulatedBody? Simulated
    {
        get;
        set
        {
            var speed = LinearVelocity;
            var turning = AngularVelocity;
            field = value;
            LinearVelocity = speed;
            AngularVelocity = turning;
        }
    }

    /// <summary>Acceleration by gravity.</summary>
    internal abstract Vector3 GravityAcceleration { get; }

    /// <summary>True while the physics simulation moves the body. False if it is hidden far outside the world.</summary>
    internal bool IsMoving => IsActive && !IsKinematic && CollisionWorld.Reaches(Transform.Position);

    /// <summary>Torque for the next step only.</summary>
    private protected Vector3 Torque { get; set; }

    internal void ApplyForces(float seconds)
    {
        if (Torque != Vector3.Zero)
            Simulated!.Push(Vector3.Zero, Torque);
        // A body at rest stays asleep, so that it costs nothing.
        if (!Simulated!.Rigid.IsActive)
            return;
        Simulated.Push(GravityAcceleration * Simulated.Rigid.Mass, Vector3.Zero);
        if (Drag > 0)
            LinearVelocity /= 1 + Drag * seconds;
        if (TurningDrag > 0)
            AngularVelocity /= 1 + TurningDrag * seconds;
    }

    internal void EndStep() => Torque = Vector3.Zero;
}
