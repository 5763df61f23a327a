namespace ZVQMiniGames.Calendar;

/// <summary>What could be dragged now, and where.</summary>
public partial class UICalendarMain
{
    /// <summary>Into the gaps of the calendar; the button when it is full.</summary>
    public (SceneObject What, SceneObject? Where)? FindGap(bool isRight)
    {
        if (!pInteractable) return null;
        if (mSelectedStickersMenuItem != null) return FindPlace(mHiddenCalendarItems.Where(gap => gap._Type == m_DummySelectedWidget._Type && gap.pActualContent == m_DummySelectedWidget.pActualContent == isRight));
        foreach (var gap in mHiddenCalendarItems)
        {
            var isFilled = gap.IsContentAlreadyFilled(Mode);
            if (isRight ? isFilled && gap.pCurrentContent == gap.pActualContent : isFilled) continue;
            var thing = isRight ? FindThing(gap) : m_UIStickersMenu.pChildWidgets.Find(slot => UICalendar.FindItem(slot) is { pUseCount: > 0 } item && item._Type == gap._Type && item.pActualContent != gap.pActualContent);
            if (thing != null) return (thing.Owner, gap.pParentWidget!.Owner);
        }
        return isRight != mHiddenCalendarItems.Exists(gap => gap.pCurrentContent != gap.pActualContent) ? FindCheckmark() : null;
    }

    /// <summary>The sticker to its days; the button when it is on all of them.</summary>
    public (SceneObject What, SceneObject? Where)? FindPlan(bool isRight, Question? question, List<CalendarItem> days)
    {
        if (!pInteractable || question == null || GetCorrectSticker(question) is not { } sticker) return null;
        if (mSelectedStickersMenuItem != null) return FindPlace((isRight ? days : ItemsOf(m_UICalendar.pDateMenu).Except(days)).Where(cell => !isRight || ReferenceEquals(m_DummySelectedWidget.pData, sticker.pData)));
        var wrong = pStickersPlacedCalendarItems.Find(cell => !days.Contains(cell) || !ReferenceEquals(cell.pData, sticker.pData));
        if (wrong != null) return isRight ? (wrong.pParentWidget!.Owner, m_UIStickersMenu.Owner) : FindCheckmark();
        var cells = isRight ? days : [.. ItemsOf(m_UICalendar.pDateMenu).Except(days)];
        return cells.Find(cell => cell.pParentWidget!.Owner.Tag == m_PlaceHolderTag) is { } free ? (sticker.pParentWidget!.Owner, free.pParentWidget!.Owner) : isRight ? FindCheckmark() : null;
    }

    /// <summary>Of what is in the hand: a free one, else away with it.</summary>
    private (SceneObject What, SceneObject? Where) FindPlace(IEnumerable<CalendarItem> places) =>
        (places.FirstOrDefault(place => place.pParentWidget!.Owner.Tag == m_PlaceHolderTag) is { } free ? free.pParentWidget!.Owner : m_UICalendar.m_TxtMonth.Owner, null);

    private (SceneObject What, SceneObject? Where)? FindCheckmark() => m_Checkmark.pInteractable ? (m_Checkmark.Owner, null) : null;

    /// <summary>In the tray, or in another gap.</summary>
    private UIWidget? FindThing(CalendarItem gap) => m_UIStickersMenu.GetSlotItem(gap.pActualContent, gap._Type) is { } slot && UICalendar.FindItem(slot)!.pUseCount > 0 ? slot
        : mHiddenCalendarItems.Find(other => other != gap && other._Type == gap._Type && other.IsContentAlreadyFilled(Mode) && other.pCurrentContent == gap.pActualContent)?.pParentWidget;
}
