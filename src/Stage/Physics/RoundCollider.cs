namespace Zidaz;

/// <summary>Base class of sphere and capsule colliders, defined by a radius around a point or line segment.</summary>
public abstract class RoundCollider : Collider
{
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

    internal static bool IntersectsSphere(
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
        // The offset from the ray's nearest point is calculated first, which keeps small spheres precise at a great distance.
        var aside = away - direction * along;
        var room = radius * radius - aside.LengthSquared();
        distance = -along - MathF.Sqrt(Math.Max(room, 0));
        normal = default;
        if (!(room >= 0 && distance >= 0))
            return false;
        normal = Vector3.Normalize(away + direction * distance);
        return true;
    }
}
