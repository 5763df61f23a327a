namespace Zidaz;

/// <summary>A shape in space that rays and contacts meet.</summary>
public abstract class Collider : ColliderBase
{
    internal sealed override ColliderWorld World => ColliderWorld.Space;

    /// <summary>A ray against this collider alone, whatever its layer.</summary>
    public bool Ray(Ray ray, out RayHit hit, float distance = float.PositiveInfinity)
    {
        hit = default;
        World.Settle();
        if (!IsActive || !PhysicsWorld.TryNormalize(ray.Direction, out var direction))
            return false;
        if (!Meets(ray.Origin, direction, out var to, out var normal) || to > distance)
            return false;
        hit = new RayHit(this, ray.Origin + direction * to, normal, to, TextureCoordinate);
        return true;
    }

    /// <summary>Where the last ray met it; only meshes know.</summary>
    internal virtual Vector2 TextureCoordinate => default;
}
