namespace Zidaz;

/// <summary>Result of sweeping a walker's capsule.</summary>
/// <param name="Distance">Distance traveled before the contact.</param>
/// <param name="FacingUp">Vertical component of the surface's own normal, which differs from the contact normal at edges.</param>
internal readonly record struct SweepHit(
    Collider Collider,
    Vector3 Point,
    Vector3 Normal,
    float Distance,
    float FacingUp
);
