namespace Zidaz;

/// <summary>Scroll bar with a draggable thumb.</summary>
public class Scrollbar : Selectable, IBeginDrag, IDrag
{
    private float mGrip;

    /// <summary>The draggable part. Its anchors are set according to the value and size, relative to its parent.</summary>
    public RectTransform? Thumb { get; set; }

    public ScrollbarDirection Direction { get; set; }

    /// <summary>Scroll position from 0 to 1.</summary>
    [NotInScene]
    public float Value
    {
        get;
        set
        {
            value = Math.Clamp(value, 0, 1);
            if (field == value)
                return;
            field = value;
            ShowValue();
            RaiseChanged();
        }
    }

    /// <summary>Size of the thumb as a fraction of the scroll bar.</summary>
    [NotInScene]
    public float ThumbSize
    {
        get;
        set
        {
            value = Math.Clamp(value, 0, 1);
            if (field == value)
                return;
            field = value;
            ShowValue();
        }
    } = .2f;

    public event Action<float>? Changed;

    private int Axis => Direction <= ScrollbarDirection.RightToLeft ? 0 : 1;

    private bool IsReversed => Direction is ScrollbarDirection.RightToLeft or ScrollbarDirection.TopToBottom;

    /// <summary>Where the thumb begins, as a fraction from the left or bottom.</summary>
    private float Low => (IsReversed ? 1 - Value : Value) * (1 - ThumbSize);

    public override void OnPointerDown(PointerEvent e)
    {
        base.OnPointerDown(e);
        if (!TryGetPlace(e.Position, out var place))
            return;
        mGrip = place - Low;
        // A press outside the thumb moves it there.
        if (mGrip >= 0 && mGrip <= ThumbSize)
            return;
        mGrip = ThumbSize / 2;
        FollowPointer(e);
    }

    public virtual void OnBeginDrag(PointerEvent e) { }

    public virtual void OnDrag(PointerEvent e) => FollowPointer(e);

    protected override void OnEnable()
    {
        base.OnEnable();
        ShowValue();
    }

    private protected void RaiseChanged() => ExceptionGuard.Raise(this, Changed, Value);

    private void FollowPointer(PointerEvent e)
    {
        if (!Interactable || !IsActive || ThumbSize >= 1 || !TryGetPlace(e.Position, out var place))
            return;
        var value = Math.Clamp((place - mGrip) / (1 - ThumbSize), 0, 1);
        Value = IsReversed ? 1 - value : value;
    }

    private bool TryGetPlace(Vector2 screenPoint, out float place)
    {
        place = 0;
        var trough = Thumb != null && Thumb.Parent is RectTransform around ? around : (RectTransform)Transform;
        if (!CanvasHitTest.TryGetLocal(trough, screenPoint, out var local) || trough.Size[Axis] <= 0)
            return false;
        place = (local[Axis] - trough.Rect.Min[Axis]) / trough.Size[Axis];
        return true;
    }

    private void ShowValue()
    {
        if (Thumb == null)
            return;
        var low = Thumb.AnchorMin;
        var high = Thumb.AnchorMax;
        low[Axis] = Low;
        high[Axis] = Low + ThumbSize;
        Thumb.AnchorMin = low;
        Thumb.AnchorMax = high;
    }
}
