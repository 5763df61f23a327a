namespace Zidaz;

public readonly record struct FlatHit(FlatCollider Collider, Vector2 Point, Vector2 Normal, float Distance);
