namespace DEZidaz;

/// <summary>The bar that leads from a game to other places.</summary>
public class UINavigation : UI
{
    public enum State
    {
        VISIBLE,
        HIDDEN,
    }

    public List<ButtonInfo> _ButtonsInfo;

    protected override void OnInitialize()
    {
        base.OnInitialize();
        foreach (var entry in _ButtonsInfo) entry._Button.pVisible = entry._State == State.VISIBLE;
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        _ButtonsInfo.Find(entry => entry._Button == widget)?._Action.Run();
    }

    /// <summary>A button and where it leads.</summary>
    [SceneRecord]
    public class ButtonInfo
    {
        public UIButton _Button;
        public State _State;
        public CallList _Action;
    }
}
