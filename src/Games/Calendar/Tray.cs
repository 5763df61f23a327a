namespace ZVQMiniGames.Calendar;

using System.Collections;

/// <summary>Menu next to a month with the things to be put into it. It scrolls if they don't all fit.</summary>
public class Tray : UIMenu
{
    private const string Light = "Flash";

    /// <summary>Duration of the glide that closes a gap, in seconds.</summary>
    private const float CloseTime = .2f;

    /// <summary>Distance that counts as no movement, in canvas units.</summary>
    private const float Still = .5f;

    public bool pHasMore => pScrollRect is ScrollableRect { pVerticalScrollButtonsNeeded: true };

    /// <summary>Switches the flashing light round a widget on or off.</summary>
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

    /// <summary>Returns the scroll button that brings a thing into view.</summary>
    public UIWidget? FindArrowTo(UIWidget thing) =>
        pScrollRect is not ScrollableRect view ? null
        : thing.pPosition.Y > _ViewPortRectTransform!.Position.Y ? view._ScrollUpButton
        : view._ScrollDownButton;

    /// <summary>Height available for each thing if all are to be visible at once.</summary>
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

    /// <summary>Removes things that are used up; the next ones glide into their places.</summary>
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

    /// <summary>Hides the last of its kind while the child holds it, so that it isn't seen twice.</summary>
    protected override void Update()
    {
        base.Update();
        foreach (var item in mChildWidgets)
            item.pVisible = item.pState != WidgetState.DISABLED;
    }

    /// <summary>
    /// Routine (a coroutine) that moves an item after each frame's layout. It ends early if the layout moves the item itself.
    /// </summary>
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
