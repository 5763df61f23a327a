namespace Zidaz;

/// <summary>Rays that meet it also tell the texture coordinate.</summary>
public sealed class MeshCollider : Collider
{
    /// <summary>Without one, that of the renderer beside it.</summary>
    public Mesh? Mesh { get; set; }

    public override Bounds WorldBox => Mesh == null ? new Bounds(Transform.Position, Vector3.Zero) : Mesh.Box.Transformed(Transform.World);
}
