namespace Zidaz;

public sealed class SphereCollider : Collider
{
    private Vector3 mCenter;
    private float mRadius;

    public Vector3 Center
    {
        get;
        set => Change(ref field, value);
    }

    public float Radius
    {
        get;
        set => Change(ref field, value);
    } = .5f;

    public override Bounds WorldBox => new(Transform.ToWorld(Center), new Vector3(2 * WorldRadius));

    private float WorldRadius
    {
        get
        {
            var scale = Vector3.Abs(Transform.WorldScale);
            return Radius * Math.Max(scale.X, Math.Max(scale.Y, scale.Z));
        }
    }

    internal override void Place()
    {
        mCenter = Transform.ToWorld(Center);
        mRadius = WorldRadius;
    }

    internal override bool Meets(Vector3 origin, Vector3 direction, out float distance, out Vector3 normal) =>
        MeetsBall(origin, direction, mCenter, mRadius, out distance, out normal);

    internal static bool MeetsBall(
        Vector3 origin,
        Vector3 direction,
        Vector3 center,
        float radius,
        out float distance,
        out Vector3 normal
    )
    {
        var away = origin - center;
        var along = Vector3.Dot(away, direction);
        // The nearest point of the ray, worked out first, keeps small balls exact from afar.
        var aside = away - direction * along;
        var room = radius * radius - aside.LengthSquared();
        distance = -along - MathF.Sqrt(Math.Max(room, 0));
        normal = default;
        if (!(room >= 0 && distance >= 0))
            return false;
        normal = Vector3.Normalize(away + direction * distance);
        return true;
    }

    internal override void AddParts(Bounds near, List<ConvexPart> parts) => parts.Add(new ConvexPart(mCenter, mRadius));
}
