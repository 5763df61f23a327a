namespace ZVQMiniGames.Calendar;

/// <summary>Hints: finds the next useful drag or tap.</summary>
public partial class UICalendarMain
{
    /// <summary>True if the dragged item was taken off the calendar rather than out of the tray.</summary>
    public bool pIsTakenOut => mSelectedStickersMenuItem != null && !mIsFromTray;

    /// <summary>Suggests an item for a gap in the calendar, or the done button once there are no gaps.</summary>
    public (SceneObject What, SceneObject? Where)? FindGap(bool isRight)
    {
        if (!pInteractable)
            return null;
        if (mSelectedStickersMenuItem != null)
        {
            var gaps = mHiddenCalendarItems.FindAll(gap =>
                gap._Type == m_DummySelectedWidget._Type
                && gap.pActualContent == m_DummySelectedWidget.pActualContent == isRight
            );
            // An item from the tray replaces a wrong one in its gap. One that was taken off the calendar goes back to the tray first.
            return isRight && mIsFromTray && gaps.Find(gap => gap.IsContentAlreadyFilled(Mode)) is { } taken
                ? (taken.pParentWidget!.Owner, null)
                : FindPlace(gaps);
        }
        // Prefer items that are visible in the tray to those that lie in the wrong gap.
        foreach (var slot in m_UIStickersMenu.pChildWidgets)
        {
            if (UICalendar.FindItem(slot) is not { pUseCount: > 0 } thing || !m_UIStickersMenu.IsInView(slot))
                continue;
            var gap = mHiddenCalendarItems.Find(gap =>
                gap._Type == thing._Type
                && gap.pActualContent == thing.pActualContent == isRight
                && (isRight || !gap.IsContentAlreadyFilled(Mode))
            );
            if (gap != null)
                return (slot.Owner, gap.pParentWidget!.Owner);
        }
        foreach (var gap in isRight ? mHiddenCalendarItems : [])
            if (
                (!gap.IsContentAlreadyFilled(Mode) || gap.pCurrentContent != gap.pActualContent)
                && FindOther(gap) is { } other
            )
                return (other.Owner, gap.pParentWidget!.Owner);
        return isRight != mHiddenCalendarItems.Exists(gap => gap.pCurrentContent != gap.pActualContent)
            ? FindCheckmark()
            : null;
    }

    /// <summary>Suggests a sticker for one of its days, or the done button once it is on all of them.</summary>
    public (SceneObject What, SceneObject? Where)? FindPlan(bool isRight, Question? question, List<CalendarItem> days)
    {
        if (!pInteractable || question == null || GetCorrectSticker(question) is not { } sticker)
            return null;
        if (mSelectedStickersMenuItem != null)
            return FindPlace(
                (isRight ? days : ItemsOf(m_UICalendar.pDateMenu).Except(days)).Where(cell =>
                    !isRight || ReferenceEquals(m_DummySelectedWidget.pData, sticker.pData)
                )
            );
        var wrong = pStickersPlacedCalendarItems.Find(cell =>
            !days.Contains(cell) || !ReferenceEquals(cell.pData, sticker.pData)
        );
        if (wrong != null)
        {
            // A wanted sticker on a wrong day can go straight to a right one.
            var day = ReferenceEquals(wrong.pData, sticker.pData)
                ? days.Find(cell => cell.pParentWidget!.Owner.Tag == m_PlaceHolderTag)
                : null;
            return isRight
                ? (wrong.pParentWidget!.Owner, day == null ? m_UIStickersMenu.Owner : day.pParentWidget!.Owner)
                : FindCheckmark();
        }
        var cells = isRight ? days : [.. ItemsOf(m_UICalendar.pDateMenu).Except(days)];
        return cells.Find(cell => cell.pParentWidget!.Owner.Tag == m_PlaceHolderTag) is { } free
                ? (sticker.pParentWidget!.Owner, free.pParentWidget!.Owner)
            : isRight ? FindCheckmark()
            : null;
    }

    /// <summary>Returns the target for the dragged item: a free place, or the month's name, which sends it back to the tray.</summary>
    private (SceneObject What, SceneObject? Where) FindPlace(IEnumerable<CalendarItem> places) =>
        (
            places.FirstOrDefault(place => place.pParentWidget!.Owner.Tag == m_PlaceHolderTag) is { } free
                ? free.pParentWidget!.Owner
                : m_UICalendar.m_TxtMonth.Owner,
            null
        );

    private (SceneObject What, SceneObject? Where)? FindCheckmark() =>
        m_Checkmark.pInteractable ? (m_Checkmark.Owner, null) : null;

    /// <summary>Returns the slot of the gap in which this gap's item lies, or null.</summary>
    private UIWidget? FindOther(CalendarItem gap) =>
        mHiddenCalendarItems
            .Find(other =>
                other != gap
                && other._Type == gap._Type
                && other.IsContentAlreadyFilled(Mode)
                && other.pCurrentContent == gap.pActualContent
            )
            ?.pParentWidget;
}
