namespace Zidaz;

/// <summary>Rays in space. They see every change made before the call, and meet triggers, too, but not what they start in.</summary>
public static class PhysicsWorld
{
    private static readonly List<int> Found = [];

    static PhysicsWorld() => Stage.Resetting += () => (Gravity, FixedStep) = (new Vector3(0, -9.81f, 0), 1f / Clock.Rate);

    /// <summary>Metres a second, squared.</summary>
    public static Vector3 Gravity { get; set; } = new(0, -9.81f, 0);

    /// <summary>0 lets bodies and contacts rest.</summary>
    public static float FixedStep { get; set; } = 1f / Clock.Rate;

    /// <summary>The nearest hit. Without a mask every layer but "Ignore Raycast" counts.</summary>
    public static bool Ray(Ray ray, out RayHit hit, float distance = float.PositiveInfinity, LayerMask? mask = null)
    {
        hit = default(RayHit) with { Distance = distance };
        if (ray.Direction == Vector3.Zero) return false;
        ray.Direction = Vector3.Normalize(ray.Direction);
        var solids = Candidates(ray, distance);
        var isHit = false;
        foreach (var index in Found)
            if ((mask ?? LayerMask.Rays).Has(solids[index].Owner.Layer)) isHit |= solids[index].Meets(ray, ref hit);
        return isHit;
    }

    /// <summary>All hits, nearest first.</summary>
    public static List<RayHit> RayAll(Ray ray, float distance = float.PositiveInfinity, LayerMask? mask = null)
    {
        var hits = new List<RayHit>();
        if (ray.Direction == Vector3.Zero) return hits;
        ray.Direction = Vector3.Normalize(ray.Direction);
        var solids = Candidates(ray, distance);
        foreach (var index in Found)
        {
            var hit = default(RayHit) with { Distance = distance };
            if ((mask ?? LayerMask.Rays).Has(solids[index].Owner.Layer) && solids[index].Meets(ray, ref hit)) hits.Add(hit);
        }
        hits.Sort((a, b) => a.Distance.CompareTo(b.Distance));
        return hits;
    }

    private static Collider[] Candidates(Ray ray, float distance)
    {
        Found.Clear();
        ColliderSet.Tree.Collect(ray, distance, Found);
        return ColliderSet.Solids;
    }
}
