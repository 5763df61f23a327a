/*
 * Works out a capsule's segment and radius in world space for ray tests, contacts and the bounding
 * box. Place stores the result of Measure, and the ray test and AddParts read only that, so it
 * must run after a change. WorldBox measures again on each call and doesn't depend on Place.
 * Derived classes supply the direction, which needs length 1.
 */
namespace Zidaz;

/// <summary>Base class of capsule shapes: a line segment with a radius.</summary>
public abstract class Capsule : RoundCollider
{
    private Vector3 mLow;
    private Vector3 mHigh;
    private float mRadius;

    /// <summary>Total height, including the rounded ends.</summary>
    public float Height
    {
        get;
        set => Change(ref field, value);
    } = 2;

    public override Bounds WorldBox
    {
        get
        {
            var (low, high, radius) = Measure();
            return Bounds.FromCorners(
                Vector3.Min(low, high) - new Vector3(radius),
                Vector3.Max(low, high) + new Vector3(radius)
            );
        }
    }

    /// <summary>Direction from the lower to the upper end.</summary>
    private protected abstract Vector3 Axis { get; }

    internal override void Place() => (mLow, mHigh, mRadius) = Measure();

    internal override bool IntersectsRay(Vector3 origin, Vector3 direction, out float distance, out Vector3 normal) =>
        IntersectsRay(origin, direction, mLow, mHigh, mRadius, out distance, out normal);

    internal override void AddParts(Bounds near, List<ConvexPart> parts) =>
        parts.Add(new ConvexPart([mLow, mHigh], mRadius));

    /// <summary>
    /// At scale 1, height 2 and radius .5, the segment's ends lie .5 from the center, and the
    /// rounding adds the rest. If the height is too small for the radius, both ends coincide and
    /// the shape is a sphere.
    /// </summary>
    private protected (Vector3 Low, Vector3 High, float Radius) Measure()
    {
        var scale = Vector3.Abs(Transform.WorldScale);
        var radius = Radius * Math.Max(scale.X, scale.Z);
        var half = Axis * Math.Max(Height * scale.Y / 2 - radius, 0);
        var center = Transform.ToWorld(Center);
        return (center - half, center + half, radius);
    }

    private static bool IntersectsRay(
        Vector3 origin,
        Vector3 direction,
        Vector3 bottom,
        Vector3 top,
        float radius,
        out float distance,
        out Vector3 normal
    )
    {
        distance = 0;
        normal = default;
        var axis = top - bottom;
        var length = axis.LengthSquared();
        // Also keeps the divisions by length below away from zero.
        if (length < 1e-12f)
            return IntersectsSphere(origin, direction, bottom, radius, out distance, out normal);
        var away = origin - bottom;
        // A ray that starts inside the capsule, closer to the segment than the radius, doesn't hit
        // it.
        var nearest = bottom + axis * Math.Clamp(Vector3.Dot(away, axis) / length, 0, 1);
        if (Vector3.DistanceSquared(origin, nearest) < radius * radius)
            return false;

        // Intersection with the side, treated as an infinite cylinder.
        var way = direction - axis * (Vector3.Dot(direction, axis) / length);
        var from = away - axis * (Vector3.Dot(away, axis) / length);
        var a = way.LengthSquared();
        if (a > 1e-12f)
        {
            var b = Vector3.Dot(from, way);
            // For way (-1, 0, 0), from (3, 0, 0) and radius .5, a is 1, b is -3 and room is .25,
            // so the distance is 2.5. A negative room rules out the rounded ends too, as they lie
            // within the cylinder.
            var room = b * b - a * (from.LengthSquared() - radius * radius);
            if (room < 0)
                return false;
            distance = (-b - MathF.Sqrt(room)) / a;
            var height = Vector3.Dot(away + direction * distance, axis) / length;
            if (height is >= 0 and <= 1)
            {
                normal = (from + way * distance) / radius;
                return distance >= 0;
            }
        }
        // The line meets the cylinder beyond the segment or runs parallel to it, so only the
        // rounded ends are left.
        var low = IntersectsSphere(origin, direction, bottom, radius, out var toLow, out var lowNormal);
        var high = IntersectsSphere(origin, direction, top, radius, out var toHigh, out var highNormal);
        if (!low && !high)
            return false;
        (distance, normal) = low && (!high || toLow < toHigh) ? (toLow, lowNormal) : (toHigh, highNormal);
        return true;
    }
}
