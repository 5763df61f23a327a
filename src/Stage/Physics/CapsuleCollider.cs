namespace Zidaz;

/// <summary>Stands upright along the own y axis.</summary>
public sealed class CapsuleCollider : Collider
{
    public Vector3 Center { get; set => Change(ref field, value); }

    public float Radius { get; set => Change(ref field, value); } = .5f;

    /// <summary>From end to end.</summary>
    public float Height { get; set => Change(ref field, value); } = 2;

    public override Bounds WorldBox =>
        new Bounds(Center, new Vector3(2 * Radius, Math.Max(Height, 2 * Radius), 2 * Radius)).Transformed(Transform.World);

    internal override Form Form
    {
        get
        {
            var (low, high, radius) = Ends;
            return new Form([low, high], radius);
        }
    }

    private (Vector3 Low, Vector3 High, float Radius) Ends
    {
        get
        {
            var scale = Vector3.Abs(Transform.WorldScale);
            var radius = Radius * Math.Max(scale.X, scale.Z);
            var half = Math.Max(Height * scale.Y / 2 - radius, 0);
            var (middle, up) = (Transform.ToWorld(Center), Vector3.Transform(Vector3.UnitY, Transform.Rotation));
            return (middle - up * half, middle + up * half, radius);
        }
    }

    internal override bool Meets(Ray ray, ref RayHit hit)
    {
        var (low, high, radius) = Ends;
        var axis = high - low;
        var length = axis.Length();
        var isHit = Form.MeetsRound(this, low, radius, ray, ref hit) | Form.MeetsRound(this, high, radius, ray, ref hit);
        if (length < 1e-6f) return isHit;
        axis /= length;
        // The side: a round stick between the two ends.
        var (away, along) = (ray.Origin - low, Vector3.Dot(ray.Direction, axis));
        var (side, from) = (ray.Direction - axis * along, away - axis * Vector3.Dot(away, axis));
        var (a, b, c) = (side.LengthSquared(), Vector3.Dot(side, from), from.LengthSquared() - radius * radius);
        var root = b * b - a * c;
        if (a == 0 || c <= 0 || root < 0) return isHit;
        var distance = (-b - MathF.Sqrt(root)) / a;
        var height = Vector3.Dot(away, axis) + along * distance;
        if (distance < 0 || distance >= hit.Distance || height < 0 || height > length) return isHit;
        var point = ray.Origin + ray.Direction * distance;
        hit = new RayHit(this, point, Vector3.Normalize(point - low - axis * height), distance, default);
        return true;
    }
}
