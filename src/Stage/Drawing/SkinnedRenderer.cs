namespace Zidaz;

/// <summary>A mesh that follows the bones of the nearest skeleton, found by their names. It can take another mesh and keeps its bones.</summary>
public sealed class SkinnedRenderer : Renderer
{
    public Mesh? Mesh { get; set; }

    /// <summary>The object below which the bones are looked for; the parent without one.</summary>
    public SceneObject? Skeleton { get; set; }

    public override Bounds WorldBox => Mesh == null ? new Bounds(Transform.Position, Vector3.Zero) : Mesh.Box.Transformed(Transform.World);
}
