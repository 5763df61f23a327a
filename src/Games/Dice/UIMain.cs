namespace ZVQMiniGames.Sequence.BoardGame;

/// <summary>Screen of the dice game; it passes on taps on the dice.</summary>
public class UIMain : UI
{
    public Dice _Dice;

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == _Dice.m_Body)
            _Dice.OnActivate();
    }
}
