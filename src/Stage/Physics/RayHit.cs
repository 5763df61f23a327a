namespace Zidaz;

/// <param name="TextureCoordinate">From the lower left; only on mesh colliders.</param>
public readonly record struct RayHit(
    Collider Collider,
    Vector3 Point,
    Vector3 Normal,
    float Distance,
    Vector2 TextureCoordinate
);
