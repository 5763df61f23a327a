/*
 * Handles a circle in the plane z = 0. Place stores the world center and radius, which the point,
 * ray and overlap tests then use, so it must run after each change; WorldBox is worked out from
 * the transform on every read.
 */
namespace Zidaz;

/// <summary>2D circle collider.</summary>
public sealed class FlatCircleCollider : FlatCollider
{
    private Vector2 mCenter;
    private float mRadius;

    public float Radius
    {
        get;
        set => Change(ref field, value);
    } = .5f;

    public override Bounds WorldBox =>
        new(Transform.ToWorld(new Vector3(Offset, 0)), new Vector3(2 * WorldRadius, 2 * WorldRadius, 0));

    /// <summary>
    /// The larger scale wins, so the shape stays a circle: radius .5 at scale (2, -3) gives 1.5.
    /// </summary>
    private float WorldRadius
    {
        get
        {
            var scale = Vector3.Abs(Transform.WorldScale);
            return Radius * Math.Max(scale.X, scale.Y);
        }
    }

    internal override void Place()
    {
        mCenter = Transform.ToWorld(new Vector3(Offset, 0)).AsVector2();
        mRadius = WorldRadius;
    }

    internal override bool Contains(Vector2 point) => Vector2.DistanceSquared(point, mCenter) <= mRadius * mRadius;

    internal override void AddParts(Bounds near, List<ConvexPart> parts) =>
        parts.Add(new ConvexPart(new Vector3(mCenter, 0), mRadius, mRadius));

    private protected override bool IntersectsEdge(
        Vector2 origin,
        Vector2 direction,
        out float distance,
        out Vector2 normal
    )
    {
        // With ray and center both at z = 0, the sphere's cut through that plane is this circle.
        var meets = RoundCollider.IntersectsSphere(
            new Vector3(origin, 0),
            new Vector3(direction, 0),
            new Vector3(mCenter, 0),
            mRadius,
            out distance,
            out var facing
        );
        normal = facing.AsVector2();
        return meets;
    }
}
