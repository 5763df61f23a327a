namespace Zidaz;

/// <summary>
/// Displays text with word wrap, alignment and optional rich text. Supported tags: b, i, size=N, color=#RRGGBB (or
/// #RRGGBBAA), and "[RRGGBB]", which colors the rest; other brackets are plain text.
/// </summary>
public class Text : Graphic
{
    private readonly TextLayout mLayout = new();
    private bool mIsRead;
    private Rect? mPlacedIn;

    public string Content
    {
        get;
        set => Set(ref field, value ?? "");
    } = "";

    /// <summary>Font of the text. If null, the game's default font.</summary>
    public Font? Font
    {
        get;
        set => Set(ref field, value);
    }

    public int Size
    {
        get;
        set => Set(ref field, value);
    } = 28;

    public FontStyle Style
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Alignment in the rectangle. Each row is aligned separately.</summary>
    public TextAlignment Alignment
    {
        get;
        set => Set(ref field, value);
    } = TextAlignment.MiddleCenter;

    public TextOverflow Horizontal
    {
        get;
        set => Set(ref field, value);
    }

    public TextOverflow Vertical
    {
        get;
        set => Set(ref field, value);
    } = TextOverflow.Overflow;

    public float LineSpacing
    {
        get;
        set => Set(ref field, value);
    } = 1;

    /// <summary>Enables rich text tags. Off by default, so that text typed by the family, such as a name, is shown literally.</summary>
    public bool IsRich
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Chooses the largest font size within the limits that fits the rectangle. Words are never split.</summary>
    public bool BestFit
    {
        get;
        set => Set(ref field, value);
    }

    public int SmallestSize
    {
        get;
        set => Set(ref field, value);
    } = 10;

    public int LargestSize
    {
        get;
        set => Set(ref field, value);
    } = 40;

    /// <summary>Size of the text if it is wrapped at the width of its rectangle.</summary>
    public Vector2 PreferredSize => Measure(Rect.Size.X);

    /// <summary>Width of the longest word at the smallest font size.</summary>
    public float LeastWidth
    {
        get
        {
            Read();
            mPlacedIn = null;
            return mLayout.Measure(BestFit ? SmallestSize : Size, LineSpacing, 0, keepsWords: true).X;
        }
    }

    /// <summary>Font size that is actually used.</summary>
    internal int ShownSize { get; private set; }

    /// <summary>Returns the size of the text, wrapped at a width if word wrap is on.</summary>
    internal Vector2 Measure(float width)
    {
        Read();
        mPlacedIn = null;
        return mLayout.Measure(
            BestFit ? LargestSize : Size,
            LineSpacing,
            Horizontal == TextOverflow.Fit ? width : float.PositiveInfinity
        );
    }

    /// <summary>Text layout for the current rectangle. Cached.</summary>
    internal TextLayout Arranged
    {
        get
        {
            var area = Rect.Rect;
            if (mPlacedIn == area)
                return mLayout;
            Read();
            var wraps = Horizontal == TextOverflow.Fit;
            ShownSize = BestFit ? mLayout.FindSize(SmallestSize, LargestSize, LineSpacing, area.Size, wraps) : Size;
            mLayout.Place(area, ShownSize, LineSpacing, Alignment, wraps, Vertical == TextOverflow.Fit, BestFit);
            mPlacedIn = area;
            return mLayout;
        }
    }

    internal override SkiaSharp.SKRect DrawnBounds => Arranged.DrawnBounds;

    protected internal override void Draw(CanvasBrush brush) => Arranged.Draw(brush);

    protected override void OnDestroy()
    {
        base.OnDestroy();
        mLayout.Clear();
        mPlacedIn = null;
    }

    private void Read()
    {
        if (mIsRead)
            return;
        mIsRead = true;
        mLayout.Read(Content, Font == null ? Font.Default : Font, Style, IsRich);
    }

    private void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        mIsRead = false;
        mPlacedIn = null;
        Redraw();
        if (Owner is { IsLive: true })
            Transform.ChildrenChanged();
    }
}
