namespace Zidaz;

/// <summary>Result of a 2D raycast.</summary>
public readonly record struct FlatHit(FlatCollider Collider, Vector2 Point, Vector2 Normal, float Distance);
