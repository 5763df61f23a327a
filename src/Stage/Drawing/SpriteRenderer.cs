namespace Zidaz;

public sealed class SpriteRenderer : Renderer
{
    public Sprite? Sprite { get; set; }

    /// <summary>The "_Color" of its first material.</summary>
    public Color Color { get; set; } = Color.White;

    public override Bounds WorldBox => throw new NotImplementedException();
}
