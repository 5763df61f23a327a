namespace Zidaz;

public sealed class BoxCollider : Collider
{
    public Vector3 Center { get; set => Change(ref field, value); }

    public Vector3 Size { get; set => Change(ref field, value); } = Vector3.One;

    public override Bounds WorldBox => new Bounds(Center, Size).Transformed(Transform.World);

    internal override Form Form
    {
        get
        {
            var corners = new Vector3[8];
            for (var i = 0; i < 8; i++) corners[i] = Transform.ToWorld(Center + Size / 2 * new Vector3((i & 1) * 2 - 1, (i >> 1 & 1) * 2 - 1, (i >> 2) * 2 - 1));
            return new Form(corners, 0);
        }
    }

    internal override bool Meets(Ray ray, ref RayHit hit)
    {
        if (!Matrix4x4.Invert(Transform.World, out var inverse)) return false;
        var (origin, way) = (Vector3.Transform(ray.Origin, inverse) - Center, Vector3.TransformNormal(ray.Direction, inverse));
        var (first, last, side) = (float.NegativeInfinity, float.PositiveInfinity, -1);
        for (var axis = 0; axis < 3; axis++)
        {
            var half = Math.Abs(Size[axis]) / 2;
            if (way[axis] == 0)
            {
                if (Math.Abs(origin[axis]) > half) return false;
                continue;
            }
            var (near, far) = ((-half - origin[axis]) / way[axis], (half - origin[axis]) / way[axis]);
            if (near > far) (near, far) = (far, near);
            if (near > first) (first, side) = (near, axis);
            last = Math.Min(last, far);
        }
        if (side < 0 || first < 0 || first > last || first >= hit.Distance) return false;
        var normal = Vector3.Zero;
        normal[side] = -MathF.Sign(way[side]);
        hit = new RayHit(this, ray.Origin + ray.Direction * first, Vector3.Normalize(Vector3.TransformNormal(normal, Matrix4x4.Transpose(inverse))), first, default);
        return true;
    }
}
