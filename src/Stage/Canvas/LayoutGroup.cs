namespace Zidaz;

/// <summary>
/// Places the active children when their number, order, activity or size or its own settings change, and otherwise leaves
/// them where code put them.
/// </summary>
[Needs(typeof(RectTransform))]
public abstract class LayoutGroup : Component, ILayoutStep
{
    // What the last arrangement was made for.
    private readonly List<(RectTransform Rect, Vector2 Size)> mArranged = [];
    private Vector2 mArrangedIn;
    private bool mHasNewSettings = true;

    private protected readonly List<RectTransform> Items = [];

    /// <summary>Left, bottom, right, top.</summary>
    public Vector4 Padding
    {
        get;
        set => Set(ref field, value);
    }

    public TextAlignment Alignment
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>The size that the children take.</summary>
    public abstract Vector2 PreferredSize { get; }

    bool ILayoutStep.IsAsked { get; set; }

    private protected RectTransform Rect => (RectTransform)Transform;

    /// <summary>Places the children now, if there is anything to do.</summary>
    public void Arrange()
    {
        CanvasLayout.Ask(this);
        CanvasLayout.Settle();
    }

    void ILayoutStep.Join()
    {
        Rect.Group = this;
        CanvasLayout.Ask(this);
    }

    void ILayoutStep.Arrange()
    {
        if (!Enabled)
            return;
        CollectItems();
        if (!mHasNewSettings && Rect.Size == mArrangedIn && IsArranged())
            return;
        mHasNewSettings = false;
        PlaceItems();
        CanvasLayout.Remember(this);
        if (Rect.Fitter is not null)
            CanvasLayout.Ask(Rect.Fitter);
    }

    internal void PlaceAgain()
    {
        if (!Enabled)
            return;
        CollectItems();
        PlaceItems();
    }

    protected override void OnEnable() => CanvasLayout.Ask(this);

    private protected abstract void Place();

    /// <summary>Puts an item at a place counted from the upper left corner, in a size.</summary>
    private protected static void Put(RectTransform item, Vector2 place, Vector2 size)
    {
        item.AnchorMin = item.AnchorMax = new Vector2(0, 1);
        item.SizeDelta = size;
        item.AnchoredPosition = new Vector2(place.X + item.Pivot.X * size.X, -place.Y - (1 - item.Pivot.Y) * size.Y);
    }

    /// <summary>How far the aligned things stand from the left and upper edge.</summary>
    private protected Vector2 StartOf(Vector2 size)
    {
        var free = Rect.Size - size - new Vector2(Padding.X + Padding.Z, Padding.Y + Padding.W);
        return new Vector2(
            Padding.X + free.X * ((int)Alignment % 3) / 2,
            Padding.W + free.Y * ((int)Alignment / 3) / 2
        );
    }

    private protected void CollectItems()
    {
        // Asking an item for its size must not begin a layout in the middle of the list.
        if (CanvasLayout.IsWaiting)
            CanvasLayout.Settle();
        Items.Clear();
        for (var i = 0; i < Owner.ChildCount; i++)
            if (Owner.GetChild(i) is { Active: true, Transform: RectTransform rect })
                Items.Add(rect);
    }

    private protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        mHasNewSettings = true;
        if (Owner is { IsLive: true })
            CanvasLayout.Ask(this);
    }

    private void PlaceItems()
    {
        Place();
        mArrangedIn = Rect.Size;
        mArranged.Clear();
        foreach (var item in Items)
            mArranged.Add((item, item.Size));
    }

    private bool IsArranged()
    {
        if (mArranged.Count != Items.Count)
            return false;
        for (var i = 0; i < Items.Count; i++)
            if (!ReferenceEquals(mArranged[i].Rect, Items[i]) || mArranged[i].Size != Items[i].Size)
                return false;
        return true;
    }
}
