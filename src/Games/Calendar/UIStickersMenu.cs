namespace ZVQMiniGames.Calendar;

/// <summary>The tray next to the calendar. It holds the missing dates and day names, later the stickers.</summary>
public class UIStickersMenu : Tray
{
    public DateType m_DateType;
    public DayType m_DayType;
    public StickerType m_StickerType;
    public CalendarItemsData m_MenuItemsData;
    public DaysConfig m_DaysConfig;

    public void CreateMenuItems(List<int> dates, List<DayOfWeek> days)
    {
        var slot = 0;
        foreach (var date in dates)
            CreateItem(slot++, date, m_DateType);
        foreach (var day in days)
            CreateItem(slot++, (int)day, m_DayType);
        Utilities.Shuffle(mChildWidgets);
        for (var i = 0; i < mChildWidgets.Count; i++)
            mChildWidgets[i].Owner.SiblingIndex = i;
    }

    public UIWidget CreateItem(int slotIndex, int val, CalendarItemType kind)
    {
        var (slot, item) = Add(slotIndex, kind);
        item.DoSetup(kind == m_DayType ? m_DaysConfig.GetDisplayName(val) : $"{val}", val, kind, 1);
        return slot;
    }

    /// <summary>Creates a sticker for each question; each can be used any number of times.</summary>
    public void CreateStickersItems(List<Question> questions)
    {
        ClearChildren();
        for (var i = 0; i < questions.Count; i++)
        {
            if (questions[i].Answers?.FirstOrDefault() is not { } answer)
                continue;
            var (_, item) = Add(i + 1, m_StickerType);
            item.Owner.Name = answer.Name ?? "";
            item.DoSetup(answer.GetPicture(), m_StickerType, -1);
            item.pData = answer;
        }
        FitIntoView();
    }

    public UIWidget? GetSlotItem(int val, CalendarItemType kind) =>
        mChildWidgets.Find(slot =>
            UICalendar.FindItem(slot) is { } item && item.pActualContent == val && item._Type == kind
        );

    public UIWidget? GetStickerSlot(object? data) =>
        data is null ? null : mChildWidgets.Find(slot => ReferenceEquals(UICalendar.FindItem(slot)?.pData, data));

    public CalendarItem? GetCalendarItem(int val, CalendarItemType kind) =>
        GetSlotItem(val, kind) is { } slot ? UICalendar.FindItem(slot) : null;

    public void HideFlashWidgets()
    {
        foreach (var slot in mChildWidgets)
            UICalendar.FindItem(slot)?.Flash(false);
    }

    public void SetDisable(bool isDisabled) => pState = isDisabled ? WidgetState.DISABLED : WidgetState.INTERACTIVE;

    /// <summary>Makes the stickers smaller if there are many, so that all can be seen.</summary>
    private void FitIntoView()
    {
        if (mChildWidgets.Count == 0)
            return;
        var usual = _Template!.Owner.Rect!.Size.Y;
        var scale = Math.Min(1, FindRoomForEach(mChildWidgets.Count) / usual);
        foreach (var slot in mChildWidgets)
        {
            slot.pSize = new Vector2(slot.pSize.X, usual * scale);
            UICalendar.FindItem(slot)!.pLocalScale = new Vector3(scale, scale, 1);
        }
    }

    private (UIWidget Slot, CalendarItem Item) Add(int slotIndex, CalendarItemType kind)
    {
        var slot = AddWidget($"Slot_{slotIndex}");
        var item = m_MenuItemsData.GetCalendarItem(kind)!;
        slot.AddWidget(item);
        return (slot, item);
    }
}
