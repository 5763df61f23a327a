namespace ZVQMiniGames.Dominoes;

/// <summary>The button for another domino.</summary>
public class UIDominoes : UI
{
    public UIWidget m_DrawButton;

    public event Action? OnDraw;

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == m_DrawButton) OnDraw?.Invoke();
    }
}
