namespace Zidaz;

using System.Runtime.CompilerServices;
using Jitter2.Collision;
using Jitter2.LinearMath;

/// <summary>
/// Convex shape in world space: up to eight vertices, optionally rounded by a radius. 2D shapes are extruded to both
/// sides as far as they are large.
/// </summary>
internal struct ConvexPart : ISupportMappable
{
    [InlineArray(8)]
    private struct Corners
    {
        private Vector3 mFirst;
    }

    private Corners mCorners;

    public int Count { get; private set; }

    public float Radius { get; private set; }

    /// <summary>Half the extrusion depth of a 2D shape. 0 in 3D.</summary>
    public float Depth { get; private set; }

    public ConvexPart(ReadOnlySpan<Vector3> corners, float radius = 0, float depth = 0)
    {
        corners.CopyTo(mCorners);
        Count = corners.Length;
        Radius = radius;
        Depth = depth;
    }

    public ConvexPart(Vector3 center, float radius, float depth = 0)
        : this([center], radius, depth) { }

    [System.Diagnostics.CodeAnalysis.UnscopedRef]
    public readonly ReadOnlySpan<Vector3> Points => ((ReadOnlySpan<Vector3>)mCorners)[..Count];

    public readonly Vector3 Center
    {
        get
        {
            var sum = Vector3.Zero;
            foreach (var point in Points)
                sum += point;
            return sum / Count;
        }
    }

    public readonly Bounds Box
    {
        get
        {
            var box = new Bounds(mCorners[0], Vector3.Zero);
            foreach (var point in Points)
                box = box.Including(point);
            return box with { Size = box.Size + new Vector3(2 * Radius) };
        }
    }

    /// <summary>Sweep test: determines where another shape, moving along a vector, hits this one, as a fraction of the vector.</summary>
    public readonly bool IsHitBy(
        in ConvexPart other,
        Vector3 way,
        out float fraction,
        out Vector3 point,
        out Vector3 normal
    )
    {
        var origin = other.Center;
        var a = TranslatedBy(-origin);
        var b = other.TranslatedBy(-origin);
        var meets = NarrowPhase.Sweep(
            a,
            b,
            JQuaternion.Identity,
            JVector.Zero,
            JVector.UnsafeFrom(way),
            out var at,
            out _,
            out var facing,
            out fraction
        );
        point = at.UnsafeAs<Vector3>() + origin;
        normal = facing.UnsafeAs<Vector3>();
        return meets && fraction is > 0 and <= 1;
    }

    /// <summary>True if two shapes overlap.</summary>
    public readonly bool Overlaps(in ConvexPart other)
    {
        // Calculated relative to one of the shapes, to avoid rounding errors far from the origin.
        var origin = Center;
        var a = TranslatedBy(-origin);
        var b = other.TranslatedBy(-origin);
        return NarrowPhase.Overlap(a, b, JQuaternion.Identity, JVector.Zero);
    }

    public readonly ConvexPart TranslatedBy(Vector3 way)
    {
        var moved = this;
        for (var i = 0; i < Count; i++)
            moved.mCorners[i] += way;
        return moved;
    }

    public readonly void SupportMap(in JVector direction, out JVector result)
    {
        var way = direction.UnsafeAs<Vector3>();
        if (Depth > 0)
            way.Z = 0;
        var best = mCorners[0];
        var most = Vector3.Dot(best, way);
        for (var i = 1; i < Count; i++)
        {
            var reach = Vector3.Dot(mCorners[i], way);
            if (reach <= most)
                continue;
            best = mCorners[i];
            most = reach;
        }
        if (Radius > 0 && way.LengthSquared() is > 0 and var length)
            best += way * (Radius / MathF.Sqrt(length));
        if (Depth > 0)
            best.Z += direction.Z < 0 ? -Depth : Depth;
        result = JVector.UnsafeFrom(best);
    }

    public readonly void GetCenter(out JVector point) => point = JVector.UnsafeFrom(Center);
}
