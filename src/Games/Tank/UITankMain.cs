namespace ZVQMiniGames.Sequence.Tank;

/// <summary>Tank screen: one button checks the row, the other sends all answers back into the water.</summary>
public class UITankMain : Sequence.UIMain
{
    public UIWidget _CheckMarkDelete;

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == _CheckMarkDelete)
            ((GameManager)_GameManager).OnDelete();
    }
}
