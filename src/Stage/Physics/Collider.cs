namespace Zidaz;

/// <summary>Base class of 3D colliders: shapes for raycasts, triggers and physics contacts.</summary>
public abstract class Collider : ColliderBase
{
    internal sealed override CollisionWorld World => CollisionWorld.Space;

    /// <summary>Tests a ray against this collider only, regardless of its layer.</summary>
    public bool Ray(Ray ray, out RayHit hit, float distance = float.PositiveInfinity)
    {
        hit = default;
        World.UpdateChanged();
        if (!IsActive || !PhysicsWorld.TryNormalize(ray.Direction, out var direction))
            return false;
        if (!IntersectsRay(ray.Origin, direction, out var to, out var normal) || to > distance)
            return false;
        hit = new RayHit(this, ray.Origin + direction * to, normal, to, TextureCoordinate);
        return true;
    }

    /// <summary>Texture coordinate of the last raycast hit. Only available for mesh colliders.</summary>
    internal virtual Vector2 TextureCoordinate => default;
}
