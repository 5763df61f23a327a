/*
 * Gives a sphere to ray tests and to the collision parts. Place caches the world centre and
 * radius, and IntersectsRay and AddParts read only this cache, so they notice a moved or scaled
 * object after the next Place; WorldBox is computed afresh.
 */
namespace Zidaz;

/// <summary>Sphere collider. The largest scale of its object determines the radius.</summary>
public sealed class SphereCollider : RoundCollider
{
    private Vector3 mCenter;
    private float mRadius;

    public override Bounds WorldBox => new(Transform.ToWorld(Center), new Vector3(2 * WorldRadius));

    private float WorldRadius
    {
        get
        {
            // Abs keeps a mirrored scale from shrinking the result: radius 0.5 at scale (1, -3, 2)
            // gives 1.5.
            var scale = Vector3.Abs(Transform.WorldScale);
            return Radius * Math.Max(scale.X, Math.Max(scale.Y, scale.Z));
        }
    }

    internal override void Place()
    {
        mCenter = Transform.ToWorld(Center);
        mRadius = WorldRadius;
    }

    internal override bool IntersectsRay(Vector3 origin, Vector3 direction, out float distance, out Vector3 normal) =>
        IntersectsSphere(origin, direction, mCenter, mRadius, out distance, out normal);

    internal override void AddParts(Bounds near, List<ConvexPart> parts) => parts.Add(new ConvexPart(mCenter, mRadius));
}
