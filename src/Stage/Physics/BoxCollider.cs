namespace Zidaz;

/// <summary>Box collider. May be rotated and scaled with its object.</summary>
public sealed class BoxCollider : Collider
{
    /// <summary>Minimum thickness of a box, so that rays can hit it.</summary>
    private const float Thinnest = 1e-4f;

    private Matrix4x4 mToWorld;
    private Matrix4x4 mToBox;

    public Vector3 Center
    {
        get;
        set => Change(ref field, value);
    }

    public Vector3 Size
    {
        get;
        set => Change(ref field, value);
    } = Vector3.One;

    public override Bounds WorldBox => new Bounds(Center, Size).Transformed(Transform.World);

    internal override void Place()
    {
        var world = Transform.World;
        var turn = Matrix4x4.CreateFromQuaternion(Transform.Rotation);
        mToWorld = Matrix4x4.Identity;
        mToWorld.X = Edge(world.X, Size.X, turn.X);
        mToWorld.Y = Edge(world.Y, Size.Y, turn.Y);
        mToWorld.Z = Edge(world.Z, Size.Z, turn.Z);
        mToWorld.Translation = Vector3.Transform(Center, world);
        Matrix4x4.Invert(mToWorld, out mToBox);
    }

    internal override bool IntersectsRay(Vector3 origin, Vector3 direction, out float distance, out Vector3 normal)
    {
        // In local space the box extends from -1/2 to 1/2. Distances along the ray are the same as in the world.
        var from = Vector3.Transform(origin, mToBox);
        var way = Vector3.TransformNormal(direction, mToBox);
        var enter = float.NegativeInfinity;
        var leave = float.PositiveInfinity;
        var axis = 0;
        distance = 0;
        normal = default;
        for (var i = 0; i < 3; i++)
        {
            if (way[i] == 0)
            {
                if (MathF.Abs(from[i]) > .5f)
                    return false;
                continue;
            }
            var near = (-MathF.CopySign(.5f, way[i]) - from[i]) / way[i];
            var far = (MathF.CopySign(.5f, way[i]) - from[i]) / way[i];
            if (near > enter)
            {
                enter = near;
                axis = i;
            }
            leave = Math.Min(leave, far);
        }
        // A ray that starts inside the box doesn't hit it.
        if (!(enter <= leave && enter >= 0))
            return false;
        distance = enter;
        // The columns of the inverse matrix are perpendicular to the sides of the box.
        var side = new Vector3(mToBox[0, axis], mToBox[1, axis], mToBox[2, axis]);
        normal = Vector3.Normalize(side) * -MathF.Sign(way[axis]);
        return true;
    }

    internal override void AddParts(Bounds near, List<ConvexPart> parts)
    {
        Span<Vector3> corners = stackalloc Vector3[8];
        for (var i = 0; i < 8; i++)
            corners[i] = Vector3.Transform(new Vector3((i & 1) - .5f, (i >> 1 & 1) - .5f, (i >> 2) - .5f), mToWorld);
        parts.Add(new ConvexPart(corners));
    }

    private static Vector4 Edge(Vector4 axis, float size, Vector4 direction)
    {
        var edge = axis * size;
        return edge.LengthSquared() < Thinnest * Thinnest ? direction * Thinnest : edge;
    }
}
