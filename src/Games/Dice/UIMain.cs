namespace ZVQMiniGames.Sequence.BoardGame;

/// <summary>The pond's screen: hears taps on the dice.</summary>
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
