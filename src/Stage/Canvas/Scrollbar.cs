namespace Zidaz;

/// <summary>A thumb in a trough.</summary>
public class Scrollbar : Selectable, IBeginDrag, IDrag
{
    public RectTransform? Thumb { get; set; }

    public ScrollbarDirection Direction { get; set; }

    /// <summary>0 to 1.</summary>
    [NotInScene]
    public float Value { get; set; }

    /// <summary>The thumb's part of the trough.</summary>
    [NotInScene]
    public float ThumbSize { get; set; } = .2f;

    public event Action<float>? Changed;

    public virtual void OnBeginDrag(PointerEvent e) { }

    public virtual void OnDrag(PointerEvent e) { }

    private protected void TellChanged() => Changed?.Invoke(Value);
}
