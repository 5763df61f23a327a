namespace Zidaz;

/// <summary>Renders a static mesh at the position of its object.</summary>
public sealed class MeshRenderer : Renderer
{
    public Mesh? Mesh
    {
        get;
        set => FramePainter.Set(ref field, value);
    }

    public override Bounds WorldBox =>
        Mesh == null ? new Bounds(Transform.Position, Vector3.Zero) : Mesh.Box.Transformed(Transform.World);
}
