namespace Zidaz;

/// <summary>
/// Base class of layout groups, which arrange their active children. They do so when the number, order, active state or
/// size of the children or the group's own settings change, and otherwise leave positions set by code alone.
/// </summary>
[Needs(typeof(RectTransform))]
public abstract class LayoutGroup : Component, ILayoutStep
{
    // State at the time of the last arrangement, to detect changes.
    private readonly List<(RectTransform Rect, Vector2 Size)> mArranged = [];
    private Vector2 mArrangedIn;
    private bool mHasNewSettings = true;

    private protected readonly List<RectTransform> Items = [];

    /// <summary>Padding: left, bottom, right, top.</summary>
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

    /// <summary>Size needed for all children, including padding.</summary>
    public abstract Vector2 PreferredSize { get; }

    bool ILayoutStep.IsRequested { get; set; }

    private protected RectTransform Rect => (RectTransform)Transform;

    /// <summary>Arranges the children immediately if anything has changed.</summary>
    public void Arrange()
    {
        CanvasLayout.Request(this);
        CanvasLayout.RunRequested();
    }

    void ILayoutStep.Register()
    {
        Rect.Group = this;
        CanvasLayout.Request(this);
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
        CanvasLayout.QueueSecondPass(this);
        if (Rect.Fitter is not null)
            CanvasLayout.Request(Rect.Fitter);
    }

    internal void PlaceAgain()
    {
        if (!Enabled)
            return;
        CollectItems();
        PlaceItems();
    }

    protected override void OnEnable() => CanvasLayout.Request(this);

    private protected abstract void Place();

    /// <summary>Sets the size of an item and its position from the upper left corner.</summary>
    private protected static void Put(RectTransform item, Vector2 position, Vector2 size)
    {
        item.AnchorMin = item.AnchorMax = new Vector2(0, 1);
        item.SizeDelta = size;
        item.AnchoredPosition = new Vector2(
            position.X + item.Pivot.X * size.X,
            -position.Y - (1 - item.Pivot.Y) * size.Y
        );
    }

    /// <summary>Returns where content of this size starts, from the left and upper edge, according to the alignment.</summary>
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
        // Pending layout is done first, so that reading an item's size can't trigger it while the list is being used.
        if (CanvasLayout.IsWaiting)
            CanvasLayout.RunRequested();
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
            CanvasLayout.Request(this);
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
