namespace Zidaz;

/// <summary>Renders a static mesh at the position of its object. The default material is white.</summary>
public sealed class MeshRenderer : Renderer
{
    private static readonly Material Plain = new(Shader.Find("Diffuse")!);

    public MeshRenderer() => SharedMaterials = [Plain];

    public Mesh? Mesh
    {
        get;
        set => FramePainter.Set(ref field, value);
    }

    public override Bounds WorldBox =>
        Mesh == null ? new Bounds(Transform.Position, Vector3.Zero) : Mesh.Box.Transformed(Transform.World);
}
