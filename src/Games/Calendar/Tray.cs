namespace ZVQMiniGames.Calendar;

using System.Collections;

/// <summary>What waits beside a month to be put into it. It scrolls where not everything has room.</summary>
public class Tray : UIMenu
{
    private const string Light = "Flash";

    /// <summary>Seconds, and units that nobody sees.</summary>
    private const float CloseTime = .2f;
    private const float Still = .5f;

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

    /// <summary>The button that brings a thing into view.</summary>
    public UIWidget? FindArrowTo(UIWidget thing) =>
        pScrollRect is not ScrollableRect view ? null
        : thing.pPosition.Y > _ViewPortRectTransform!.Position.Y ? view._ScrollUpButton
        : view._ScrollDownButton;

    /// <summary>How high each of so many things may be for all of them to be seen.</summary>
    public float FindRoomForEach(int count)
    {
        var row = (RowLayout)pLayoutGroup!;
        return (_ViewPortRectTransform!.Size.Y - row.Padding.Y - row.Padding.W - row.Spacing * (count - 1)) / count;
    }

    public void FlashScrollArrows(bool flash)
    {
        if (pScrollRect is not ScrollableRect view)
            return;
        Flash(view._ScrollUpButton, flash);
        Flash(view._ScrollDownButton, flash);
    }

    /// <summary>What is used up leaves its place to the next, which glides there.</summary>
    public void CloseGaps()
    {
        var seen = mChildWidgets
            .FindAll(item => item.Owner.Active)
            .ConvertAll(item => (Item: item, From: item.pLocalPosition));
        foreach (var item in mChildWidgets)
            item.Owner.Active = item.pState != WidgetState.DISABLED;
        foreach (var (item, from) in seen)
            if (item.Owner.Active && Vector3.Distance(item.pLocalPosition, from) > Still)
                StartRoutine(Glide(item, from));
    }

    /// <summary>Each picture after the layout has placed everything, until it places the item anew.</summary>
    private static IEnumerator Glide(UIWidget item, Vector3 from)
    {
        var place = item.pLocalPosition;
        var last = place;
        for (var left = 1f; left > 0; left -= Clock.Delta / CloseTime)
        {
            yield return Wait.EndOfFrame;
            if (item == null || Vector3.Distance(item.pLocalPosition, last) > Still)
                yield break;
            item.pLocalPosition = last = Vector3.Lerp(place, from, left * left);
        }
        yield return Wait.EndOfFrame;
        if (item != null && Vector3.Distance(item.pLocalPosition, last) < Still)
            item.pLocalPosition = place;
    }
}
