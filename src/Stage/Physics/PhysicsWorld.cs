namespace Zidaz;

/// <summary>3D physics queries: raycasts, sphere sweeps and overlap tests. They take into account every change made before the call.</summary>
public static class PhysicsWorld
{
    private static readonly Vector3 DefaultGravity = new(0, -9.81f, 0);

    static PhysicsWorld() =>
        Stage.Resetting += () =>
        {
            Gravity = DefaultGravity;
            FixedStep = 1f / Clock.Rate;
        };

    /// <summary>Gravity in meters per second squared.</summary>
    public static Vector3 Gravity { get; set; } = DefaultGravity;

    /// <summary>Set to 0 to pause physics (bodies, agents and contact events). Other values have no effect on the simulation.</summary>
    public static float FixedStep { get; set; } = 1f / Clock.Rate;

    /// <summary>Raycast: finds the nearest hit, including triggers. By default all layers except "Ignore Raycast" are tested.</summary>
    public static bool Ray(Ray ray, out RayHit hit, float distance = float.PositiveInfinity, LayerMask? mask = null)
    {
        hit = default;
        if (!TryNormalize(ray.Direction, out var direction))
            return false;
        var collider = (Collider?)
            CollisionWorld.Space.Raycast(
                ray.Origin,
                direction,
                distance,
                mask ?? LayerMask.Rays,
                out var to,
                out var normal
            );
        if (collider is null)
            return false;
        hit = new RayHit(collider, ray.Origin + direction * to, normal, to, collider.TextureCoordinate);
        return true;
    }

    /// <summary>Raycast that returns all hits, from near to far.</summary>
    public static List<RayHit> RayAll(Ray ray, float distance = float.PositiveInfinity, LayerMask? mask = null)
    {
        var hits = new List<RayHit>();
        if (!TryNormalize(ray.Direction, out var direction))
            return hits;
        foreach (var proxy in CollisionWorld.Space.Along(ray.Origin, direction))
        {
            var collider = (Collider)((ColliderProxy)proxy).Collider;
            if (!CollisionWorld.Counts(collider, mask ?? LayerMask.Rays))
                continue;
            if (!collider.IntersectsRay(ray.Origin, direction, out var to, out var normal) || to > distance)
                continue;
            hits.Add(new RayHit(collider, ray.Origin + direction * to, normal, to, collider.TextureCoordinate));
        }
        hits.Sort((a, b) => a.Distance.CompareTo(b.Distance));
        return hits;
    }

    /// <summary>Sphere cast: finds the first collider that a moving sphere hits. The distance is how far its center has moved.</summary>
    public static bool SphereSweep(
        Ray ray,
        float radius,
        out RayHit hit,
        float distance = float.PositiveInfinity,
        LayerMask? mask = null
    )
    {
        hit = default;
        return TryNormalize(ray.Direction, out var direction)
            && CollisionWorld.Space.Sweep(
                new ConvexPart(ray.Origin, radius),
                direction,
                distance,
                mask ?? LayerMask.Rays,
                out hit
            );
    }

    /// <summary>Returns all colliders that overlap a sphere, in the order of their creation.</summary>
    public static List<Collider> Overlap(Vector3 center, float radius, LayerMask? mask = null)
    {
        var found = new List<Collider>();
        var sphere = new ConvexPart(center, radius);
        var box = new Bounds(center, new Vector3(2 * radius));
        foreach (var proxy in CollisionWorld.Space.Around(box))
        {
            var collider = ((ColliderProxy)proxy).Collider;
            if (
                CollisionWorld.Counts(collider, mask ?? LayerMask.Rays)
                && CollisionWorld.Space.Touches(collider, sphere, box)
            )
                found.Add((Collider)collider);
        }
        found.Sort((a, b) => a.Serial.CompareTo(b.Serial));
        return found;
    }

    /// <summary>Lets two colliders pass through each other, or stops doing so. Raycasts still hit both.</summary>
    public static void Ignore(Collider a, Collider b, bool on = true) => CollisionWorld.Space.Ignored.Set(a, b, on);

    /// <summary>Lets all colliders of two layers pass through each other, or stops doing so.</summary>
    public static void IgnoreLayers(int layer, int other, bool on = true) =>
        CollisionWorld.Space.Ignored.Set(layer, other, on);

    internal static bool TryNormalize(Vector3 direction, out Vector3 unit)
    {
        var length = direction.Length();
        unit = direction / length;
        return length > 0 && float.IsFinite(length);
    }
}
