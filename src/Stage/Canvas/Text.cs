namespace Zidaz;

/// <summary>
/// Text in the project's typeface. Tags of a rich one: b, i, size=N, color=#RRGGBB (and AA); "[RRGGBB]" colours the rest; other
/// brackets are plain text.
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

    /// <summary>The project's own without one.</summary>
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

    /// <summary>Rows are placed one by one.</summary>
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

    /// <summary>Reads tags. Off unless asked for: what a family has typed, such as a name, shows as it is.</summary>
    public bool IsRich
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>The largest size between the two limits that fits the rectangle. Words stay whole, even if the smallest is too large.</summary>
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

    /// <summary>The size that the text takes in its rectangle's width.</summary>
    public Vector2 PreferredSize => Measure(Rect.Size.X);

    /// <summary>The width that its longest word needs in the smallest letters.</summary>
    public float LeastWidth
    {
        get
        {
            Read();
            mPlacedIn = null;
            return mLayout.Measure(BestFit ? SmallestSize : Size, LineSpacing, 0, keepsWords: true).X;
        }
    }

    /// <summary>The size in which it is shown.</summary>
    internal int ShownSize { get; private set; }

    /// <summary>The size that the text takes, wrapped at a width if it wraps at all.</summary>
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

    /// <summary>The rows as they are shown.</summary>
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

    internal override SkiaSharp.SKRect Reach => Arranged.Reach;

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
