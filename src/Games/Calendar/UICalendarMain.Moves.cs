namespace ZVQMiniGames.Calendar;

/// <summary>What could be dragged now, and where.</summary>
public partial class UICalendarMain
{
    /// <summary>What is in the hand lay on the calendar before.</summary>
    public bool pIsTakenOut => mSelectedStickersMenuItem != null && !mIsFromTray;

    /// <summary>Into the gaps of the calendar; the button when it is full.</summary>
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
            // A tap takes out what lies in its place. Who has just taken something out puts it into the tray first.
            return isRight && mIsFromTray && gaps.Find(gap => gap.IsContentAlreadyFilled(Mode)) is { } taken
                ? (taken.pParentWidget!.Owner, null)
                : FindPlace(gaps);
        }
        // What can be seen in the tray, else what lies in another's place.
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

    /// <summary>The sticker to its days; the button when it is on all of them.</summary>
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
            // One that is asked for can go on to its day.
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

    /// <summary>Where to put the sticker in the hand: into a free place, else back to the tray.</summary>
    private (SceneObject What, SceneObject? Where) FindPlace(IEnumerable<CalendarItem> places) =>
        (
            places.FirstOrDefault(place => place.pParentWidget!.Owner.Tag == m_PlaceHolderTag) is { } free
                ? free.pParentWidget!.Owner
                : m_UICalendar.m_TxtMonth.Owner,
            null
        );

    private (SceneObject What, SceneObject? Where)? FindCheckmark() =>
        m_Checkmark.pInteractable ? (m_Checkmark.Owner, null) : null;

    /// <summary>The gap in which a thing lies that belongs into this one.</summary>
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
