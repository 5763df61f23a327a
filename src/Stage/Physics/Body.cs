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

    /// <summary>Pushes it for one tick.</summary>
    public void AddForce(Vector3 force) => Push(force, Vector3.Zero);

    /// <summary>Turns it for one tick.</summary>
    public void AddTorque(Vector3 torque) => Push(Vector3.Zero, torque);

    /// <summary>Changes its speed at once: the heavier it is, the less. Add to <see cref="Velocity"/> where its mass doesn't matter.</summary>
    public void AddImpulse(Vector3 impulse) => Knock(impulse, Vector3.Zero);

    internal override Vector3 Pull => UsesGravity ? PhysicsWorld.Gravity : Vector3.Zero;
}
