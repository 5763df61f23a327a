namespace Zidaz;

/// <summary>Base class of flat renderers (sprites, lines, text and particles), which are alpha blended and have a default material.</summary>
public abstract class FlatRenderer : Renderer
{
    private static readonly Material Plain = new(Shader.Find("Sprites/Default")!);

    private protected FlatRenderer()
    {
        SharedMaterials = [Plain];
        CastsShadow = false;
    }
}
