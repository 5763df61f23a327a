namespace Zidaz;

using Jitter2.Collision;
using Jitter2.LinearMath;

/// <summary>A convex form in the world: the hull of some points, made round by a radius.</summary>
internal readonly record struct Form(Vector3[] Points, float Radius) : ISupportMappable
{
    public static bool Overlap(in Form a, in Form b) => NarrowPhase.Overlap(a, b, JQuaternion.Identity, JVector.Zero);

    /// <summary>A ball's outside; nothing from within.</summary>
    public static bool MeetsRound(Collider collider, Vector3 center, float radius, Ray ray, ref RayHit hit)
    {
        var away = ray.Origin - center;
        var (b, c) = (Vector3.Dot(away, ray.Direction), away.LengthSquared() - radius * radius);
        var root = b * b - c;
        if (c <= 0 || root < 0) return false;
        var distance = -b - MathF.Sqrt(root);
        if (distance < 0 || distance >= hit.Distance) return false;
        var point = ray.Origin + ray.Direction * distance;
        hit = new RayHit(collider, point, Vector3.Normalize(point - center), distance, default);
        return true;
    }

    public void SupportMap(in JVector direction, out JVector result)
    {
        var way = new Vector3(direction.X, direction.Y, direction.Z);
        var (best, farthest) = (Vector3.Zero, float.NegativeInfinity);
        foreach (var point in Points)
        {
            var distance = Vector3.Dot(point, way);
            if (distance > farthest) (best, farthest) = (point, distance);
        }
        if (Radius > 0 && way != Vector3.Zero) best += Vector3.Normalize(way) * Radius;
        result = new JVector(best.X, best.Y, best.Z);
    }

    public void GetCenter(out JVector point)
    {
        var sum = Vector3.Zero;
        foreach (var one in Points) sum += one;
        sum /= Points.Length;
        point = new JVector(sum.X, sum.Y, sum.Z);
    }
}
