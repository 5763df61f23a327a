namespace Zidaz;

/// <summary>Renders text in the world. Its width is the sum of the advance widths of its characters, multiplied by the character size.</summary>
public sealed class TextMesh : FlatRenderer
{
    public string Content
    {
        get;
        set => FramePainter.Set(ref field, value);
    } = "";

    /// <summary>Font of the text. If null, the game's default font.</summary>
    public Font? Font
    {
        get;
        set => FramePainter.Set(ref field, value);
    }

    public int FontSize
    {
        get;
        set => FramePainter.Set(ref field, value);
    } = 32;

    public FontStyle Style
    {
        get;
        set => FramePainter.Set(ref field, value);
    }

    public float CharacterSize
    {
        get;
        set => FramePainter.Set(ref field, value);
    } = .05f;

    public TextAlignment Alignment
    {
        get;
        set => FramePainter.Set(ref field, value);
    } = TextAlignment.MiddleCenter;

    /// <summary>Color of the first material ("_Color").</summary>
    public Color Color
    {
        get => FirstColor;
        set => FirstColor = value;
    }

    public override Bounds WorldBox =>
        new Bounds(new Vector3(Rect.Center, 0), new Vector3(Rect.Size, 0)).Transformed(Transform.World);

    /// <summary>The lines of the text.</summary>
    internal string[] Lines => Content.Split('\n');

    /// <summary>Rectangle of the text in local space.</summary>
    internal Rect Rect
    {
        get
        {
            var lines = Lines;
            var size = new Vector2(lines.Max(WidthOf), lines.Length * LineHeight) * CharacterSize;
            var column = (int)Alignment % 3;
            var row = (int)Alignment / 3;
            return new Rect(-size.X * column / 2, -size.Y * (2 - row) / 2, size.X, size.Y);
        }
    }

    internal float LineHeight => FontSize * FontFace.RowHeight;

    internal float WidthOf(string line)
    {
        var width = 0f;
        var font = Font ?? Font.Default;
        foreach (var character in line)
            if (font.GetAdvance(character, FontSize, Style, out var advance))
                width += advance;
        return width;
    }
}
