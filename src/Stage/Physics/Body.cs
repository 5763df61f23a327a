namespace Zidaz;

/// <summary>Rigid body in 3D: lets an object fall and be pushed.</summary>
public sealed class Body : BodyBase
{
    public bool UsesGravity { get; set; } = true;

    /// <summary>Velocity in meters per second.</summary>
    [NotInScene]
    public Vector3 Velocity
    {
        get => LinearVelocity;
        set => LinearVelocity = value;
    }

    /// <summary>Angular velocity in degrees per second about each world axis.</summary>
    [NotInScene]
    public Vector3 Spin
    {
        get => AngularVelocity * Maths.RadiansToDegrees;
        set => AngularVelocity = value * Maths.DegreesToRadians;
    }

    /// <summary>Applies a torque for one tick.</summary>
    public void AddTorque(Vector3 torque) => Torque += torque;

    internal override Vector3 GravityAcceleration => UsesGravity ? PhysicsWorld.Gravity : Vector3.Zero;
}
