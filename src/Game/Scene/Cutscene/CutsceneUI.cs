namespace DEZidaz.Cutscene;

/// <summary>Screen with the button that skips a cutscene.</summary>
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
