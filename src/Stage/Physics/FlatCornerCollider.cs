namespace Zidaz;

/// <summary>Base class of 2D polygon shapes, which may be concave.</summary>
public abstract class FlatCornerCollider : FlatCollider
{
    private Vector2[] mCorners = [];
    private int[]? mTriangles;

    public sealed override Bounds WorldBox
    {
        get
        {
            var corners = LocalCorners;
            if (corners.Length == 0)
                return new Bounds(Transform.Position, Vector3.Zero);
            var box = new Bounds(Transform.ToWorld(new Vector3(corners[0] + Offset, 0)), Vector3.Zero);
            foreach (var corner in corners)
                box = box.Including(Transform.ToWorld(new Vector3(corner + Offset, 0)));
            return box;
        }
    }

    private protected abstract ReadOnlySpan<Vector2> LocalCorners { get; }

    internal override void Place()
    {
        var corners = LocalCorners;
        if (mCorners.Length != corners.Length)
            mCorners = new Vector2[corners.Length];
        for (var i = 0; i < corners.Length; i++)
            mCorners[i] = Transform.ToWorld(new Vector3(corners[i] + Offset, 0)).AsVector2();
        mTriangles = null;
    }

    internal override bool Contains(Vector2 point)
    {
        var inside = false;
        for (int i = 0, last = mCorners.Length - 1; i < mCorners.Length; last = i++)
        {
            var a = mCorners[i];
            var b = mCorners[last];
            if (a.Y > point.Y != b.Y > point.Y && point.X < (b.X - a.X) * (point.Y - a.Y) / (b.Y - a.Y) + a.X)
                inside = !inside;
        }
        return inside;
    }

    internal override void AddParts(Bounds near, List<ConvexPart> parts)
    {
        mTriangles ??= Triangulation.Triangulate(mCorners);
        var depth = MathF.Max(WorldBox.Size.X, WorldBox.Size.Y);
        if (mCorners.Length == 4 && mTriangles.Length == 6 && Triangulation.IsConvex(mCorners))
        {
            parts.Add(new ConvexPart([Corner(0), Corner(1), Corner(2), Corner(3)], 0, depth));
            return;
        }
        for (var i = 0; i < mTriangles.Length; i += 3)
            parts.Add(
                new ConvexPart([Corner(mTriangles[i]), Corner(mTriangles[i + 1]), Corner(mTriangles[i + 2])], 0, depth)
            );
    }

    private protected override bool IntersectsEdge(
        Vector2 origin,
        Vector2 direction,
        out float distance,
        out Vector2 normal
    )
    {
        distance = float.PositiveInfinity;
        normal = default;
        for (int i = 0, last = mCorners.Length - 1; i < mCorners.Length; last = i++)
        {
            var from = mCorners[last] - origin;
            var edge = mCorners[i] - mCorners[last];
            var across = Cross(direction, edge);
            if (across == 0)
                continue;
            var to = Cross(from, edge) / across;
            if (!(to >= 0 && to < distance) || Cross(from, direction) / across is < 0 or > 1)
                continue;
            distance = to;
            normal = new Vector2(edge.Y, -edge.X);
        }
        if (float.IsPositiveInfinity(distance))
            return false;
        normal = Vector2.Normalize(normal) * -MathF.Sign(Vector2.Dot(normal, direction));
        return true;
    }

    private static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;

    private Vector3 Corner(int index) => new(mCorners[index], 0);
}
