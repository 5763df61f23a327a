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
        get => Speed.AsVector2();
        set => Speed = new Vector3(value, 0);
    }

    /// <summary>Angular velocity in degrees per second, anticlockwise.</summary>
    [NotInScene]
    public float Spin
    {
        get => Turning.Z * Maths.RadiansToDegrees;
        set => Turning = new Vector3(0, 0, value * Maths.DegreesToRadians);
    }

    internal override Vector3 Pull => new(FlatWorld.Gravity * GravityScale, 0);
}
