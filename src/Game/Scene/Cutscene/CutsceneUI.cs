namespace DEZidaz.Cutscene;

/// <summary>The button that skips a cut scene.</summary>
public class CutsceneUI : UI
{
    public UIWidget? _SkipButton;

    public Action? OnSkip { get; set; }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == _SkipButton)
            OnSkip?.Invoke();
    }
}
