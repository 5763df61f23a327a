namespace Zidaz;

/// <summary>Rays, sweeps and overlaps in space. They see every change made before the call.</summary>
public static class PhysicsWorld
{
    private static readonly Vector3 UsualGravity = new(0, -9.81f, 0);

    static PhysicsWorld() =>
        Stage.Resetting += () =>
        {
            Gravity = UsualGravity;
            FixedStep = 1f / Clock.Rate;
        };

    /// <summary>Metres a second, squared.</summary>
    public static Vector3 Gravity { get; set; } = UsualGravity;

    /// <summary>0 lets bodies, agents and contacts rest.</summary>
    public static float FixedStep { get; set; } = 1f / Clock.Rate;

    /// <summary>The nearest hit. Without a mask every layer but "Ignore Raycast" counts; triggers are met, too.</summary>
    public static bool Ray(Ray ray, out RayHit hit, float distance = float.PositiveInfinity, LayerMask? mask = null)
    {
        hit = default;
        if (!TryNormalize(ray.Direction, out var direction))
            return false;
        var collider = (Collider?)
            ColliderWorld.Space.Ray(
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

    /// <summary>All hits, nearest first.</summary>
    public static List<RayHit> RayAll(Ray ray, float distance = float.PositiveInfinity, LayerMask? mask = null)
    {
        var hits = new List<RayHit>();
        if (!TryNormalize(ray.Direction, out var direction))
            return hits;
        foreach (var proxy in ColliderWorld.Space.Along(ray.Origin, direction))
        {
            var collider = (Collider)((ColliderProxy)proxy).Collider;
            if (!ColliderWorld.Counts(collider, mask ?? LayerMask.Rays))
                continue;
            if (!collider.Meets(ray.Origin, direction, out var to, out var normal) || to > distance)
                continue;
            hits.Add(new RayHit(collider, ray.Origin + direction * to, normal, to, collider.TextureCoordinate));
        }
        hits.Sort((a, b) => a.Distance.CompareTo(b.Distance));
        return hits;
    }

    /// <summary>The first thing that a sphere meets on its way; the distance is that of its centre from the start.</summary>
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
            && ColliderWorld.Space.Sweep(
                new ConvexPart(ray.Origin, radius),
                direction,
                distance,
                mask ?? LayerMask.Rays,
                out hit
            );
    }

    /// <summary>Everything that touches a sphere, in the order of creation.</summary>
    public static List<Collider> Overlap(Vector3 center, float radius, LayerMask? mask = null)
    {
        var found = new List<Collider>();
        var sphere = new ConvexPart(center, radius);
        var box = new Bounds(center, new Vector3(2 * radius));
        foreach (var proxy in ColliderWorld.Space.Around(box))
        {
            var collider = ((ColliderProxy)proxy).Collider;
            if (
                ColliderWorld.Counts(collider, mask ?? LayerMask.Rays)
                && ColliderWorld.Space.Touches(collider, sphere, box)
            )
                found.Add((Collider)collider);
        }
        found.Sort((a, b) => a.Serial.CompareTo(b.Serial));
        return found;
    }

    /// <summary>Lets two colliders pass through each other, until told otherwise. Rays still hit both.</summary>
    public static void Ignore(Collider a, Collider b, bool on = true) => ColliderWorld.Space.Ignored.Set(a, b, on);

    /// <summary>Lets all colliders of two layers pass through each other.</summary>
    public static void IgnoreLayers(int layer, int other, bool on = true) =>
        ColliderWorld.Space.Ignored.Set(layer, other, on);

    internal static bool TryNormalize(Vector3 direction, out Vector3 unit)
    {
        var length = direction.Length();
        unit = direction / length;
        return length > 0 && float.IsFinite(length);
    }
}
