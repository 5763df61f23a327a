namespace Zidaz;

/// <summary>Rigid body in 2D.</summary>
public sealed class FlatBody : BodyBase
{
    /// <summary>Factor for gravity; 1 is normal.</summary>
    public float GravityScale { get; set; } = 1;

    /// <summary>Velocity in units per second.</summary>
    [NotInScene]
    public Vector2 Velocity
    {
        get => LinearVelocity.AsVector2();
        set => LinearVelocity = new Vector3(value, 0);
    }

    /// <summary>Angular velocity in degrees per second, counterclockwise.</summary>
    [NotInScene]
    public float Spin
    {
        get => AngularVelocity.Z * Maths.RadiansToDegrees;
        set => AngularVelocity = new Vector3(0, 0, value * Maths.DegreesToRadians);
    }

    internal override Vector3 GravityAcceleration => new(FlatWorld.Gravity * GravityScale, 0);
}
