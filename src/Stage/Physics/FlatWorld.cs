namespace Zidaz;

/// <summary>Rays and points in the flat world. A ray does hit what it starts in.</summary>
public static class FlatWorld
{
    static FlatWorld() => Stage.Resetting += () => Gravity = new Vector2(0, -9.81f);

    public static Vector2 Gravity { get; set; } = new(0, -9.81f);

    /// <summary>The nearest hit; a zero direction asks what lies at the point, of several the one with the smallest z.</summary>
    public static bool Ray(Vector2 origin, Vector2 direction, out FlatHit hit, float distance = float.PositiveInfinity, LayerMask? mask = null)
    {
        var inside = At(origin, mask);
        hit = inside == null ? default : new FlatHit(inside, origin, Vector2.Zero, 0);
        if (inside != null || direction == Vector2.Zero) return inside != null;
        direction = Vector2.Normalize(direction);
        hit = default(FlatHit) with { Distance = distance };
        foreach (var collider in Chosen(mask))
        {
            var corners = collider.Corners;
            if (collider.RoundSize > 0) MeetRound(collider, corners[0], collider.RoundSize, origin, direction, ref hit);
            else
                for (var i = 0; i < corners.Length; i++) MeetEdge(collider, corners[i], corners[(i + 1) % corners.Length], origin, direction, ref hit);
        }
        return hit.Collider != null;
    }

    public static FlatCollider? At(Vector2 point, LayerMask? mask = null)
    {
        FlatCollider? found = null;
        foreach (var collider in Chosen(mask))
            if ((found == null || collider.Transform.Position.Z < found.Transform.Position.Z) && Covers(collider, point)) found = collider;
        return found;
    }

    /// <summary>All flat colliders on a camera's ray, nearest first.</summary>
    public static List<FlatCollider> OnRay(Ray ray, LayerMask? mask = null)
    {
        var found = new List<(float Distance, FlatCollider Collider)>();
        foreach (var collider in Chosen(mask))
        {
            var distance = ray.Direction.Z == 0 ? 0 : (collider.Transform.Position.Z - ray.Origin.Z) / ray.Direction.Z;
            var point = ray.Origin + ray.Direction * distance;
            if (distance >= 0 && Covers(collider, new Vector2(point.X, point.Y))) found.Add((distance, collider));
        }
        return [.. found.OrderBy(entry => entry.Distance).Select(entry => entry.Collider)];
    }

    private static IEnumerable<FlatCollider> Chosen(LayerMask? mask) => ColliderSet.Flats.Where(collider => (mask ?? LayerMask.Rays).Has(collider.Owner.Layer));

    private static bool Covers(FlatCollider collider, Vector2 point)
    {
        var corners = collider.Corners;
        if (collider.RoundSize > 0) return Vector2.Distance(corners[0], point) <= collider.RoundSize;
        var isInside = false;
        for (int i = 0, j = corners.Length - 1; i < corners.Length; j = i++)
            if (corners[i].Y > point.Y != corners[j].Y > point.Y && point.X < (corners[j].X - corners[i].X) * (point.Y - corners[i].Y) / (corners[j].Y - corners[i].Y) + corners[i].X) isInside = !isInside;
        return isInside;
    }

    private static void MeetRound(FlatCollider collider, Vector2 center, float radius, Vector2 origin, Vector2 way, ref FlatHit hit)
    {
        var away = origin - center;
        var (b, c) = (Vector2.Dot(away, way), away.LengthSquared() - radius * radius);
        var root = b * b - c;
        var distance = root < 0 ? -1 : -b - MathF.Sqrt(root);
        if (distance < 0 || distance >= hit.Distance) return;
        var point = origin + way * distance;
        hit = new FlatHit(collider, point, Vector2.Normalize(point - center), distance);
    }

    private static void MeetEdge(FlatCollider collider, Vector2 a, Vector2 b, Vector2 origin, Vector2 way, ref FlatHit hit)
    {
        var edge = b - a;
        var cross = way.X * edge.Y - way.Y * edge.X;
        if (Math.Abs(cross) < 1e-9f) return;
        var away = a - origin;
        var (distance, part) = ((away.X * edge.Y - away.Y * edge.X) / cross, (away.X * way.Y - away.Y * way.X) / cross);
        if (distance < 0 || distance >= hit.Distance || part < 0 || part > 1) return;
        var normal = Vector2.Normalize(new Vector2(edge.Y, -edge.X));
        hit = new FlatHit(collider, origin + way * distance, Vector2.Dot(normal, way) > 0 ? -normal : normal, distance);
    }
}
