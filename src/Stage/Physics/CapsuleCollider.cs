namespace Zidaz;

/// <summary>Stands upright along the own y axis.</summary>
public sealed class CapsuleCollider : Collider
{
    public Vector3 Center { get; set; }

    public float Radius { get; set; } = .5f;

    /// <summary>From end to end.</summary>
    public float Height { get; set; } = 2;

    public override Bounds WorldBox =>
        new Bounds(Center, new Vector3(2 * Radius, Math.Max(Height, 2 * Radius), 2 * Radius)).Transformed(Transform.World);
}
