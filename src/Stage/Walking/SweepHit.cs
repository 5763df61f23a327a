namespace Zidaz;

/// <summary>What stopped a sweep of the walker's capsule.</summary>
/// <param name="Distance">The way to there.</param>
/// <param name="FacingUp">The upward part of the surface's own normal, which at edges is not that of the contact.</param>
internal readonly record struct SweepHit(
    Collider Collider,
    Vector3 Point,
    Vector3 Normal,
    float Distance,
    float FacingUp
);
