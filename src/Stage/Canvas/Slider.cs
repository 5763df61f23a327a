namespace Zidaz;

/// <summary>A value that is set by dragging a handle.</summary>
public class Slider : Selectable, IDrag
{
    public RectTransform? Handle { get; set; }

    public RectTransform? Fill { get; set; }

    public float Lowest { get; set; }

    public float Highest { get; set; } = 1;

    public float Value { get; set; }

    public event Action<float>? Changed;

    public virtual void OnDrag(PointerEvent e) { }

    private protected void TellChanged() => Changed?.Invoke(Value);
}
