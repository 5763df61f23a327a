namespace DEZidaz.Video;

/// <summary>Progress bar that seeks while it is dragged, and ignores other values during that time.</summary>
public class VideoSlider : Slider, IEndDrag
{
    private bool mIsDragging;

    /// <summary>Callback that receives the value while the slider is dragged.</summary>
    public Action<float>? pOnSliderDrag { get; set; }

    public float pSliderPosition
    {
        get => Value;
        set
        {
            if (!mIsDragging)
                Value = value;
        }
    }

    public override void OnPointerDown(PointerEvent e)
    {
        base.OnPointerDown(e);
        Tell();
    }

    public override void OnDrag(PointerEvent e)
    {
        base.OnDrag(e);
        Tell();
    }

    public override void OnPointerUp(PointerEvent e)
    {
        base.OnPointerUp(e);
        mIsDragging = false;
    }

    public void OnEndDrag(PointerEvent e) => mIsDragging = false;

    private void Tell()
    {
        if (!Interactable)
            return;
        mIsDragging = true;
        pOnSliderDrag?.Invoke(Value);
    }
}
