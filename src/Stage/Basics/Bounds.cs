namespace Zidaz;

/// <summary>Axis-aligned bounding box (AABB).</summary>
public record struct Bounds(Vector3 Center, Vector3 Size)
{
    public readonly Vector3 Extents => Size / 2;
    public readonly Vector3 Min => Center - Size / 2;
    public readonly Vector3 Max => Center + Size / 2;

    public static Bounds FromCorners(Vector3 min, Vector3 max) => new((min + max) / 2, max - min);

    public readonly Bounds Including(Vector3 point) => FromCorners(Vector3.Min(Min, point), Vector3.Max(Max, point));

    public readonly Bounds Including(Bounds other) =>
        FromCorners(Vector3.Min(Min, other.Min), Vector3.Max(Max, other.Max));

    public readonly bool Contains(Vector3 point)
    {
        var away = Vector3.Abs(point - Center);
        return away.X <= Size.X / 2 && away.Y <= Size.Y / 2 && away.Z <= Size.Z / 2;
    }

    public readonly bool Overlaps(Bounds other)
    {
        var away = Vector3.Abs(other.Center - Center) * 2;
        var sizes = Size + other.Size;
        return away.X <= sizes.X && away.Y <= sizes.Y && away.Z <= sizes.Z;
    }

    /// <summary>Returns the axis-aligned box that encloses this one after a transformation.</summary>
    public readonly Bounds Transformed(in Matrix4x4 matrix)
    {
        var e = Size / 2;
        var x = Vector3.Abs(Vector3.TransformNormal(new(e.X, 0, 0), matrix));
        var y = Vector3.Abs(Vector3.TransformNormal(new(0, e.Y, 0), matrix));
        var z = Vector3.Abs(Vector3.TransformNormal(new(0, 0, e.Z), matrix));
        return new Bounds(Vector3.Transform(Center, matrix), (x + y + z) * 2);
    }
}
