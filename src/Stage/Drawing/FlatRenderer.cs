namespace Zidaz;

/// <summary>Sprites, lines, texts and particles: thin things that are drawn blended and have a material from the start.</summary>
public abstract class FlatRenderer : Renderer
{
    private static readonly Material Plain = new(Shader.Find("Sprites/Default")!);

    private protected FlatRenderer()
    {
        SharedMaterials = [Plain];
        CastsShadow = false;
    }
}
