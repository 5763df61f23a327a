namespace Zidaz;

/// <summary>Moves a content that is larger than its view, by drag, wheel, scroll bars and code.</summary>
[Needs(typeof(RectTransform))]
public class ScrollView : Component, IBeginDrag, IDrag, IEndDrag, IScroll
{
    public RectTransform? Content { get; set; }

    /// <summary>Its own rectangle without one.</summary>
    public RectTransform? Viewport { get; set; }

    public bool Horizontal { get; set; } = true;

    public bool Vertical { get; set; } = true;

    public ScrollMovement Movement { get; set; } = ScrollMovement.Elastic;

    public bool HasInertia { get; set; } = true;

    /// <summary>What is left of the speed after a second.</summary>
    public float Deceleration { get; set; } = .135f;

    public float WheelStep { get; set; } = 40;

    public Scrollbar? HorizontalBar { get; set; }

    public Scrollbar? VerticalBar { get; set; }

    public ScrollbarVisibility HorizontalVisibility { get; set; }

    public ScrollbarVisibility VerticalVisibility { get; set; }

    /// <summary>0 left and bottom, 1 right and top. Stays within 0..1 unless movement is free.</summary>
    [NotInScene]
    public Vector2 Place { get; set; }

    [NotInScene]
    public Vector2 Velocity { get; set; }

    /// <summary>The content's rectangle, in the viewport's units.</summary>
    public Rect ContentBounds => throw new NotImplementedException();

    public Rect ViewBounds => throw new NotImplementedException();

    public event Action<Vector2>? Changed;

    public virtual void OnBeginDrag(PointerEvent e) { }

    public virtual void OnDrag(PointerEvent e) { }

    public virtual void OnEndDrag(PointerEvent e) { }

    public virtual void OnScroll(PointerEvent e) { }

    /// <summary>First pass of the layout: scroll bars that hide, and the size of the view.</summary>
    protected internal virtual void LayoutAcross() { }

    /// <summary>Second pass: the place of the content.</summary>
    protected internal virtual void LayoutUpwards() { }

    private protected void TellChanged() => Changed?.Invoke(Place);
}
