namespace Zidaz;

using Jitter2.Collision;

/// <summary>2D physics queries: raycasts and point tests. Unlike in 3D, a ray hits a collider that it starts in.</summary>
public static class FlatWorld
{
    private static readonly Vector2 DefaultGravity = new(0, -9.81f);

    static FlatWorld() => Stage.Resetting += () => Gravity = DefaultGravity;

    public static Vector2 Gravity { get; set; } = DefaultGravity;

    /// <summary>Raycast: finds the nearest hit. With a zero direction, the collider at the point itself, by the smallest z.</summary>
    public static bool Ray(
        Vector2 origin,
        Vector2 direction,
        out FlatHit hit,
        float distance = float.PositiveInfinity,
        LayerMask? mask = null
    )
    {
        hit = default;
        var start = At(origin, mask);
        if (start is not null)
        {
            hit = new FlatHit(start, origin, direction == default ? default : -Vector2.Normalize(direction), 0);
            return true;
        }
        var length = direction.Length();
        if (!(length > 0 && float.IsFinite(length)))
            return false;
        var way = direction / length;
        var collider = CollisionWorld.Flat.Raycast(
            new Vector3(origin, 0),
            new Vector3(way, 0),
            distance,
            mask ?? LayerMask.Rays,
            out var to,
            out var normal
        );
        if (collider is null)
            return false;
        hit = new FlatHit((FlatCollider)collider, origin + way * to, normal.AsVector2(), to);
        return true;
    }

    /// <summary>Returns the 2D collider at a point, or null. Of several, the one with the smallest z.</summary>
    public static FlatCollider? At(Vector2 point, LayerMask? mask = null)
    {
        FlatCollider? top = null;
        foreach (
            var collider in Candidates(
                CollisionWorld.Flat.Around(new Bounds(new Vector3(point, 0), Vector3.Zero)),
                mask
            )
        )
            if (collider.Contains(point) && (top is null || collider.Transform.Position.Z < top.Transform.Position.Z))
                top = collider;
        return top;
    }

    /// <summary>Returns all 2D colliders that a camera ray hits at the depth of their objects, from near to far. Used for picking.</summary>
    public static List<FlatCollider> OnRay(Ray ray, LayerMask? mask = null)
    {
        var found = new List<FlatCollider>();
        var origin = ray.Origin with { Z = 0 };
        var way = ray.Direction with { Z = 0 };
        var near =
            way == default
                ? CollisionWorld.Flat.Around(new Bounds(origin, Vector3.Zero))
                : CollisionWorld.Flat.Along(origin, Vector3.Normalize(way));
        foreach (var collider in Candidates(near, mask))
        {
            var ahead = (collider.Transform.Position.Z - ray.Origin.Z) / ray.Direction.Z;
            if (ahead >= 0 && collider.Contains((ray.Origin + ray.Direction * ahead).AsVector2()))
                found.Add(collider);
        }
        var sign = MathF.Sign(ray.Direction.Z);
        found.Sort((a, b) => sign * a.Transform.Position.Z.CompareTo(b.Transform.Position.Z));
        return found;
    }

    /// <summary>Lets two colliders pass through each other, or stops doing so. Raycasts still hit both.</summary>
    public static void Ignore(FlatCollider a, FlatCollider b, bool on = true) =>
        CollisionWorld.Flat.Ignored.Set(a, b, on);

    /// <summary>Lets all colliders of two layers pass through each other, or stops doing so.</summary>
    public static void IgnoreLayers(int layer, int other, bool on = true) =>
        CollisionWorld.Flat.Ignored.Set(layer, other, on);

    private static IEnumerable<FlatCollider> Candidates(List<IDynamicTreeProxy> proxies, LayerMask? mask)
    {
        foreach (var proxy in proxies)
            if (
                ((ColliderProxy)proxy).Collider is FlatCollider collider
                && CollisionWorld.Counts(collider, mask ?? LayerMask.Rays)
            )
                yield return collider;
    }
}
