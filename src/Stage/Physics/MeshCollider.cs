namespace Zidaz;

/// <summary>Mesh collider. One-sided: only the front of a triangle stops rays. Raycast hits include the texture coordinate.</summary>
public sealed class MeshCollider : Collider
{
    private Matrix4x4 mToMesh;
    private Vector2 mTextureCoordinate;

    /// <summary>Mesh for collisions. If null, the one of the renderer on the same object.</summary>
    public Mesh? Mesh
    {
        get;
        set => Change(ref field, value);
    }

    public override Bounds WorldBox =>
        Shape is { } mesh ? mesh.Box.Transformed(Transform.World) : new Bounds(Transform.Position, Vector3.Zero);

    internal override Vector2 TextureCoordinate => mTextureCoordinate;

    /// <summary>Triangle tree of the mesh. Null if there is no mesh or the object is scaled to zero.</summary>
    internal MeshTree? Tree { get; private set; }

    private Mesh? Shape =>
        Mesh != null ? Mesh
        : Get<MeshRenderer>()?.Mesh is { } drawn && drawn != null ? drawn
        : Get<SkinnedRenderer>()?.Mesh;

    internal override void Place()
    {
        var mesh = Shape;
        Tree = mesh != null && Matrix4x4.Invert(Transform.World, out mToMesh) ? MeshTree.Of(mesh) : null;
    }

    internal override bool IntersectsRay(Vector3 origin, Vector3 direction, out float distance, out Vector3 normal)
    {
        distance = 0;
        normal = default;
        // The direction isn't normalized in local space, so distances are the same as in the world.
        if (
            Tree == null
            || !Tree.IntersectsRay(
                Vector3.Transform(origin, mToMesh),
                Vector3.TransformNormal(direction, mToMesh),
                out distance,
                out var facing,
                out mTextureCoordinate
            )
        )
            return false;
        normal = Vector3.Normalize(Vector3.TransformNormal(facing, Matrix4x4.Transpose(mToMesh)));
        return true;
    }

    internal override void AddParts(Bounds near, List<ConvexPart> parts) =>
        Tree?.AddParts(near.Transformed(mToMesh), Transform.World, parts);
}
