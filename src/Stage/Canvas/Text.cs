namespace Zidaz;

/// <summary>
/// Text in the project's typeface. Rich tags: b, i, size=N, color=#RRGGBB (and AA); "[RRGGBB]" colours the rest; other
/// brackets are plain text.
/// </summary>
public class Text : Graphic
{
    public string Content { get; set; } = "";

    /// <summary>The project's own without one.</summary>
    public Font? Font { get; set; }

    public int Size { get; set; } = 28;

    public FontStyle Style { get; set; }

    /// <summary>Rows are placed one by one.</summary>
    public TextAlignment Alignment { get; set; } = TextAlignment.MiddleCenter;

    public TextOverflow Horizontal { get; set; }

    public TextOverflow Vertical { get; set; } = TextOverflow.Overflow;

    public float LineSpacing { get; set; } = 1;

    public bool IsRich { get; set; } = true;

    /// <summary>The largest size between the two limits that fits the rectangle.</summary>
    public bool BestFit { get; set; }

    public int SmallestSize { get; set; } = 10;

    public int LargestSize { get; set; } = 40;

    /// <summary>The size that the text takes in its rectangle's width.</summary>
    public Vector2 PreferredSize => throw new NotImplementedException();
}
