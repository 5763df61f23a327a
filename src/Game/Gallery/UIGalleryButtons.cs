namespace DEZidaz;

using DEZidaz.Tween;

/// <summary>
/// Gallery page with buttons in all colors, switches, checkboxes, a slider, and a progress bar with a star that flashes when it is full.
/// </summary>
public class UIGalleryButtons : UI
{
    private const float Step = .2f;

    private UIProgressBar mBar = null!;
    private UIWidget mStar = null!;

    protected override void OnInitialize()
    {
        base.OnInitialize();
        mBar = (UIProgressBar)FindWidget("Bar")!;
        mStar = FindWidget("Star")!;
        Fill(.4f);
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget.Name == "BtnMore")
            Fill(mBar.pProgress + Step);
        else if (widget.Name == "BtnLess")
            Fill(mBar.pProgress - Step);
    }

    protected override void OnCheckedChanged(UIToggleButton toggleButton, bool isChecked)
    {
        base.OnCheckedChanged(toggleButton, isChecked);
        if (toggleButton.Name == "SwitchAll" && FindWidget("Colours") is { } colours)
            colours.pState = isChecked ? WidgetState.INTERACTIVE : WidgetState.DISABLED;
    }

    private void Fill(float progress)
    {
        var isFull = progress > 1 - Step / 2;
        if (isFull && mBar.pProgress < 1)
        {
            Tween.Tween.ScaleTo(
                mStar.Owner,
                new Vector3(1.6f, 1.6f, 1),
                Vector3.One,
                new TweenParam(.6f, EaseType.EaseOutElastic)
            );
            mStar.pAnim2D!.Play("Flash");
        }
        mBar.pProgress = Math.Clamp(progress, 0, 1);
        FindWidget("BtnMore")!.pState = isFull ? WidgetState.DISABLED : WidgetState.INTERACTIVE;
        FindWidget("BtnLess")!.pState = progress < Step / 2 ? WidgetState.DISABLED : WidgetState.INTERACTIVE;
    }
}
