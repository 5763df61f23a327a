namespace Zidaz;

/// <summary>Lets an object of the flat world fall and be pushed.</summary>
public sealed class FlatBody : BodyBase
{
    /// <summary>How strongly it falls; 1 as on earth.</summary>
    public float GravityScale { get; set; } = 1;

    /// <summary>Units a second.</summary>
    [NotInScene]
    public Vector2 Velocity
    {
        get => Speed.AsVector2();
        set => Speed = new Vector3(value, 0);
    }

    /// <summary>Degrees a second, against the clock.</summary>
    [NotInScene]
    public float Spin
    {
        get => Turning.Z * Maths.RadiansToDegrees;
        set => Turning = new Vector3(0, 0, value * Maths.DegreesToRadians);
    }

    /// <summary>Pushes it for one tick.</summary>
    public void AddForce(Vector2 force) => Push(new Vector3(force, 0), Vector3.Zero);

    /// <summary>Changes its speed at once: the heavier it is, the less.</summary>
    /// <param name="isLocal">Along the body's own axes.</param>
    public void AddImpulse(Vector2 impulse, bool isLocal = false) =>
        Knock(
            isLocal ? Transform.DirectionToWorld(new Vector3(impulse, 0)) with { Z = 0 } : new Vector3(impulse, 0),
            Vector3.Zero
        );

    /// <summary>Turns it for one tick.</summary>
    public void AddTorque(float torque) => Push(Vector3.Zero, new Vector3(0, 0, torque));

    /// <summary>Changes its spin with the next step.</summary>
    public void AddTurningImpulse(float impulse) => Knock(Vector3.Zero, new Vector3(0, 0, impulse));

    internal override Vector3 Pull => new(FlatWorld.Gravity * GravityScale, 0);
}
