namespace DEZidaz;

/// <summary>Progress bar for a value from 0 to 1.</summary>
public class UIProgressBar : UIWidget
{
    public enum FillDirection
    {
        LeftToRight,
        RightToLeft,
        BottomToTop,
        TopToBottom,
    }

    public Image _FillImage;
    public FillDirection _FillDirection;

    /// <summary>Fraction of the bar that is shown. A filled image is cropped; any other is scaled from its starting edge.</summary>
    public float pProgress
    {
        get => mIsFilled ? _FillImage.FillAmount : Math.Clamp(_FillImage.Rect.LocalScale[Axis], 0, 1);
        set
        {
            if (mIsFilled)
            {
                _FillImage.FillAmount = value;
                return;
            }
            var scale = _FillImage.Rect.LocalScale;
            scale[Axis] = Math.Clamp(value, 0, 1);
            _FillImage.Rect.LocalScale = scale;
        }
    }

    private bool mIsFilled => _FillImage.Kind == ImageKind.Filled;

    private int Axis => _FillDirection is FillDirection.LeftToRight or FillDirection.RightToLeft ? 0 : 1;

    public override void Initialize(UI? parentUI, UIWidget? parentWidget)
    {
        base.Initialize(parentUI, parentWidget);
        if (_FillImage == null || mIsFilled)
            return;
        var rect = _FillImage.Rect;
        var min = rect.OffsetMin;
        var max = rect.OffsetMax;
        var pivot = rect.Pivot;
        pivot[Axis] = _FillDirection is FillDirection.LeftToRight or FillDirection.BottomToTop ? 0 : 1;
        rect.Pivot = pivot;
        rect.OffsetMin = min;
        rect.OffsetMax = max;
    }
}
