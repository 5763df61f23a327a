namespace ZVQMiniGames.Sequence.BoardGame;

/// <summary>The pond's screen: hears taps on the dice.</summary>
public class UIMain : UI
{
    public GameManager _GameManager;

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == _GameManager.m_Dice.m_Body) _GameManager.OnDice();
    }
}
