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

    internal override Vector3 Pull => new(FlatWorld.Gravity * GravityScale, 0);
}
