namespace Zidaz;

/// <summary>Slider: a value that is set by dragging a handle horizontally.</summary>
public class Slider : Selectable, IDrag
{
    /// <summary>Its anchors follow the value, within its parent.</summary>
    public RectTransform? Handle { get; set; }

    /// <summary>Bar that extends from the left end to the handle.</summary>
    public RectTransform? Fill { get; set; }

    public float Lowest { get; set; }

    public float Highest { get; set; } = 1;

    public float Value
    {
        get;
        set
        {
            // While a scene is being loaded, the limits may not have been set yet.
            if (IsShown)
                value = Math.Clamp(value, Math.Min(Lowest, Highest), Math.Max(Lowest, Highest));
            if (field == value)
                return;
            field = value;
            if (!IsShown)
                return;
            ShowValue();
            RaiseChanged();
        }
    }

    public event Action<float>? Changed;

    private bool IsShown => Owner is { IsLive: true };

    public virtual void OnDrag(PointerEvent e) => FollowPointer(e);

    public override void OnPointerDown(PointerEvent e)
    {
        base.OnPointerDown(e);
        FollowPointer(e);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        ShowValue();
    }

    private protected void RaiseChanged() => ExceptionGuard.Raise(this, Changed, Value);

    private void FollowPointer(PointerEvent e)
    {
        if (!Interactable || !IsActive)
            return;
        var way = Handle != null && Handle.Parent is RectTransform around ? around : (RectTransform)Transform;
        if (!CanvasHitTest.TryGetLocal(way, e.Position, out var local) || way.Size.X <= 0)
            return;
        Value = Lowest + (Highest - Lowest) * Math.Clamp((local.X - way.Rect.Left) / way.Size.X, 0, 1);
    }

    private void ShowValue()
    {
        var part = Maths.InverseLerp(Lowest, Highest, Value);
        if (Handle != null)
        {
            Handle.AnchorMin = Handle.AnchorMin with { X = part };
            Handle.AnchorMax = Handle.AnchorMax with { X = part };
        }
        if (Fill != null)
            Fill.AnchorMax = Fill.AnchorMax with { X = part };
    }
}
