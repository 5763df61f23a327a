namespace ZVQMiniGames.Calendar;

/// <summary>What waits beside a month to be put into it. It scrolls where not everything has room.</summary>
public class Tray : UIMenu
{
    private const string Light = "Flash";

    public bool pHasMore => pScrollRect is ScrollableRect { pVerticalScrollButtonsNeeded: true };

    /// <summary>A light round a thing that is talked about.</summary>
    public static void Flash(UIWidget? thing, bool flash)
    {
        if (thing == null || thing.FindWidget(Light) is not { } light)
            return;
        light.pVisible = flash;
        if (flash)
            light.pAnim2D.OrNull()?.Play(Light);
        else
            light.pAnim2D.OrNull()?.Stop();
    }

    public void FlashScrollArrows(bool flash)
    {
        if (pScrollRect is not ScrollableRect view)
            return;
        Flash(view._ScrollUpButton, flash);
        Flash(view._ScrollDownButton, flash);
    }

    /// <summary>At least its middle can be seen.</summary>
    public bool IsInView(UIWidget item)
    {
        var place = _ViewPortRectTransform!.ToLocal(item.pPosition);
        return item.Owner.Active && _ViewPortRectTransform.Rect.Contains(new Vector2(place.X, place.Y));
    }

    /// <summary>What is used up leaves its place to the next.</summary>
    public void CloseGaps()
    {
        foreach (var item in mChildWidgets)
            item.Owner.Active = item.pState != WidgetState.DISABLED;
    }
}
