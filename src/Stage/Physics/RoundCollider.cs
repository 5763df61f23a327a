namespace Zidaz;

/// <summary>Reaches equally far from a point or a line.</summary>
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
}
