namespace Zidaz;

/// <summary>Lets an object fall and be pushed.</summary>
public sealed class Body : BodyBase
{
    public bool UsesGravity { get; set; } = true;

    /// <summary>Metres a second.</summary>
    [NotInScene]
    public Vector3 Velocity
    {
        get => Speed;
        set => Speed = value;
    }

    /// <summary>Degrees a second about each axis of the world.</summary>
    [NotInScene]
    public Vector3 Spin
    {
        get => Turning * Maths.RadiansToDegrees;
        set => Turning = value * Maths.DegreesToRadians;
    }

    /// <summary>Turns it for one tick.</summary>
    public void AddTorque(Vector3 torque) => Torque += torque;

    internal override Vector3 Pull => UsesGravity ? PhysicsWorld.Gravity : Vector3.Zero;
}
