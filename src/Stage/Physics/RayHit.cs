namespace Zidaz;

/// <summary>Result of a raycast or sweep test.</summary>
/// <param name="TextureCoordinate">Texture coordinate from the lower left corner. Only for mesh colliders.</param>
public readonly record struct RayHit(
    Collider Collider,
    Vector3 Point,
    Vector3 Normal,
    float Distance,
    Vector2 TextureCoordinate
);
