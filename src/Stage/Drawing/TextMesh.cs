namespace Zidaz;

/// <summary>Text that stands in the world. As wide as the sum of its characters' advances, times the character size.</summary>
public sealed class TextMesh : Renderer
{
    public string Content { get; set; } = "";

    public Font? Font { get; set; }

    public int FontSize { get; set; } = 32;

    public FontStyle Style { get; set; }

    public float CharacterSize { get; set; } = .05f;

    public TextAlignment Alignment { get; set; } = TextAlignment.MiddleCenter;

    public Color Color { get; set; } = Color.White;

    public override Bounds WorldBox => throw new NotImplementedException();
}
