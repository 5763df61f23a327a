namespace ZVQMiniGames.Calendar;

using DEZidaz.Tween;

/// <summary>
/// Screen of the calendar game: the calendar on the wall, the tray next to it, drag and drop between them, and the done button.
/// </summary>
public partial class UICalendarMain : UI
{
    /// <summary>Tag of a slot whose content is right and can't be moved any more.</summary>
    private const string Locked = "Untagged";

    /// <summary>Tag of an empty slot that waits for an item.</summary>
    public string m_PlaceHolderTag = "PlaceHolder";

    [Usually("#Game")]
    public UIWidgetDragDropController m_DragDropController;
    public UICalendar m_UICalendar;
    public UIStickersMenu m_UIStickersMenu;

    /// <summary>Drag proxy: shows the content being dragged while the original item stays in its slot.</summary>
    public CalendarItem m_DummySelectedWidget;
    public TweenParam m_ResetTweenParam = new(1400);
    public UIWidget m_Checkmark;
    public Calendar m_Calendar;
    public StickerType m_StickerType;
    public QuestionBuilder m_ClientQuestionBuilder;

    private List<int> mDatesToHide = [];
    private List<DayOfWeek> mDaysToHide = [];

    /// <summary>Slot in the tray to which the dragged content belongs; null if nothing is dragged.</summary>
    private UIWidget? mSelectedStickersMenuItem;
    private bool mIsFromTray;
    private readonly List<CalendarItem> mHiddenCalendarItems = [];
    private int mItemPlacedCount;
    private int mItemToBePlacedToEnableCheckBox = -1;

    /// <summary>Raised when the child says that the calendar is complete; true if it is.</summary>
    public event Action<bool>? OnAnswerSubmitted;

    /// <summary>Raised when the child says that the stickers are in place.</summary>
    public event Action? OnQAModeAnswerSubmitted;

    /// <summary>The days that have a sticker, without duplicates.</summary>
    public List<CalendarItem> pStickersPlacedCalendarItems { get; } = [];

    /// <summary>Days whose sticker was wrong in the last check.</summary>
    public List<CalendarItem> pWrongStickersPlaced { get; } = [];

    /// <summary>Number of items placed since the last check.</summary>
    public int pItemPlacedCount => mItemPlacedCount;

    private GameMode Mode => m_Calendar.pCurrentMode;

    protected override void OnInitialize()
    {
        base.OnInitialize();
        m_DragDropController.OnWidgetSelected += OnStickerMenuItemSelected;
        m_DragDropController.OnWidgetDropped += OnStickerMenuItemDropped;
        m_UICalendar.CreateCalendar();
        m_UICalendar.SetCalendarItemInteractive(true);
        m_Checkmark.pState = WidgetState.DISABLED;
        m_ResetTweenParam.pOnTweenCompleteCallback = _ => ResetItem();
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        m_DragDropController.OnWidgetSelected -= OnStickerMenuItemSelected;
        m_DragDropController.OnWidgetDropped -= OnStickerMenuItemDropped;
    }

    /// <summary>Takes dates and day names out of the calendar, which leaves gaps.</summary>
    public void HideCalendarItems(List<int> dates, List<DayOfWeek> days)
    {
        mDatesToHide = dates;
        mDaysToHide = days;
        foreach (
            var slot in m_UICalendar.pDateMenu.pChildWidgets.Where(slot =>
                UICalendar.FindItem(slot)?.pData is int date && dates.Contains(date)
            )
        )
            Empty(slot);
        foreach (
            var slot in m_UICalendar.pDaysMenu.pChildWidgets.Where(slot =>
                UICalendar.FindItem(slot)?.pData is int day && days.Contains((DayOfWeek)day)
            )
        )
            Empty(slot);
        mItemToBePlacedToEnableCheckBox = mHiddenCalendarItems.Count;
    }

    public void CreateMenuItemsFromHiddenItems() => m_UIStickersMenu.CreateMenuItems(mDatesToHide, mDaysToHide);

    public void CreateStickersItems(List<Question> questions) => m_UIStickersMenu.CreateStickersItems(questions);

    public void FlashScrollArrows(bool flash) => m_UIStickersMenu.FlashScrollArrows(flash);

    public void FlashCorrectSticker(Question question) => GetCorrectSticker(question).OrNull()?.Flash(true);

    public CalendarItem? GetCorrectSticker(Question question) =>
        question.Answers?.FirstOrDefault() is not { } answer
            ? null
            : m_UIStickersMenu
                .pChildWidgets.Select(UICalendar.FindItem)
                .OfType<CalendarItem>()
                .FirstOrDefault(item => item.pData is Answer sticker && sticker.Id == answer.Id);

    public void OnStickerMenuItemSelected(UIWidget widget)
    {
        // A sticker may still be gliding back to the tray.
        if (mSelectedStickersMenuItem != null)
            ResetItem();
        if (UICalendar.FindItem(widget) is not { } item)
            return;
        item.Flash(false);
        if (!m_DragDropController.pTaps.IsSettling(item))
            mSelectedStickersMenuItem =
                Mode == GameMode.Build
                    ? m_UIStickersMenu.GetSlotItem(item.pCurrentContent, item._Type)
                    : m_UIStickersMenu.GetStickerSlot(item.pData);
        if (mSelectedStickersMenuItem == null)
        {
            // The slot is empty, or was filled only just now.
            widget.DetachFromPointer();
            m_DragDropController.pSelectedWidget = null;
            return;
        }
        AttachDummyCalendarItemToPointer(mSelectedStickersMenuItem);
        SayName(m_DummySelectedWidget);
        LetTrayScroll(false);
        mIsFromTray = widget.pParentUI == m_UIStickersMenu;
        if (mIsFromTray)
            return;
        item.Clear(Mode);
        widget.Owner.Tag = m_PlaceHolderTag;
        UICalendar.FindItem(mSelectedStickersMenuItem)!.UpdateUseCount(true);
        mItemPlacedCount--;
        if (Mode == GameMode.QA)
            pStickersPlacedCalendarItems.Remove(item);
        AllowCheck();
    }

    public void OnStickerMenuItemDropped(UIWidget? dropped, UIWidget? background, Vector3 previousLocalPosition)
    {
        LetTrayScroll(true);
        if (mSelectedStickersMenuItem == null || dropped != m_DummySelectedWidget)
            return;
        var isPlace =
            background != null
            && (
                background.Owner.Tag == m_DragDropController._PlaceHolderTag
                || background.Owner.Tag == m_DragDropController._DragableObjectTag
                    && background.pParentUI != m_UIStickersMenu
            );
        if (
            !isPlace
            || UICalendar.FindItem(background!) is not { } target
            || target._Type != m_DummySelectedWidget._Type
        )
        {
            Refuse();
            return;
        }
        target.Flash(false);
        m_DummySelectedWidget.pVisible = false;
        mSelectedStickersMenuItem = null;
        m_UIStickersMenu.CloseGaps();
        if (!target.IsContentAlreadyFilled(Mode))
        {
            mItemPlacedCount++;
            target.pVisible = true;
            background!.Owner.Tag = m_DragDropController._DragableObjectTag;
        }
        else
        {
            FindInTray(target)?.UpdateUseCount(true);
        }
        if (Mode == GameMode.QA && !pStickersPlacedCalendarItems.Contains(target))
            pStickersPlacedCalendarItems.Add(target);
        target.UpdateDisplayContent(m_DummySelectedWidget, Mode);
        AllowCheck();
        m_DragDropController.pTaps.Settle(target);
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget != m_Checkmark)
        {
            if (UICalendar.FindItem(widget) is { pVisible: true } item)
                SayName(item);
            return;
        }
        m_Checkmark.pState = WidgetState.DISABLED;
        if (Mode == GameMode.Build)
            OnAnswerSubmitted?.Invoke(IsCalendarBuildCorrect());
        else
            OnQAModeAnswerSubmitted?.Invoke();
    }

    private void Empty(UIWidget slot)
    {
        var item = UICalendar.FindItem(slot)!;
        item.pVisible = false;
        item.pText = "";
        slot.pAlpha = 1;
        slot.Owner.Tag = m_PlaceHolderTag;
        slot.pState = WidgetState.INTERACTIVE;
        mHiddenCalendarItems.Add(item);
    }

    private void AttachDummyCalendarItemToPointer(UIWidget slot)
    {
        var item = UICalendar.FindItem(slot)!;
        item.UpdateUseCount(false);
        Tween.Stop(m_DummySelectedWidget.Owner);
        m_DummySelectedWidget.CreateFrom(item, Mode);
        m_DummySelectedWidget.pLocalScale = Vector3.One;
        if (m_DragDropController.pSelectedWidget != null)
            m_DragDropController.UpdateSelectedWidget(m_DummySelectedWidget);
        m_DummySelectedWidget.pVisible = true;
    }

    /// <summary>Rejects a drop: the item glides back into the tray.</summary>
    private void Refuse()
    {
        pState = WidgetState.NOT_INTERACTIVE;
        Tween.MoveBy(
            m_DummySelectedWidget.Owner,
            m_DummySelectedWidget.pPosition,
            mSelectedStickersMenuItem!.pPosition,
            m_ResetTweenParam
        );
    }

    private void ResetItem()
    {
        if (mSelectedStickersMenuItem == null)
            return;
        Tween.Stop(m_DummySelectedWidget.Owner);
        UICalendar.FindItem(mSelectedStickersMenuItem)?.UpdateUseCount(true);
        m_DummySelectedWidget.pVisible = false;
        mSelectedStickersMenuItem = null;
        pState = WidgetState.INTERACTIVE;
    }

    private CalendarItem? FindInTray(CalendarItem item)
    {
        if (Mode == GameMode.Build)
            return m_UIStickersMenu.GetCalendarItem(item.pCurrentContent, item._Type);
        return m_UIStickersMenu.GetStickerSlot(item.pData) is { } slot ? UICalendar.FindItem(slot) : null;
    }

    /// <summary>Keeps the tray from scrolling while something is dragged.</summary>
    private void LetTrayScroll(bool isAllowed)
    {
        if (m_UIStickersMenu.pScrollRect != null)
            m_UIStickersMenu.pScrollRect.Enabled = isAllowed;
    }

    /// <summary>Speaks the name of an item, for children who can't read. Doesn't interrupt another voice.</summary>
    private void SayName(CalendarItem item)
    {
        var isDay =
            item._Type is DayType
            || item.pParentWidget != null && item.pParentWidget.pParentUI == m_UICalendar.pDaysMenu;
        var name =
            item.pData is Answer sticker ? Library.Load<SoundClip>("word-" + sticker.Name)
            : isDay ? m_ClientQuestionBuilder.m_DayNameVoList.ElementAtOrDefault(item.pActualContent)
            : m_ClientQuestionBuilder.m_DayNumberVoList.ElementAtOrDefault(item.pActualContent - 1);
        if (name != null)
            SoundChannel.Play(name, Speech.Pool, false);
    }

    /// <summary>
    /// Enables the done button once everything is placed. Checks each gap instead of counting, as items may move while the last mistake is
    /// still being explained.
    /// </summary>
    private void AllowCheck()
    {
        var isFull =
            Mode == GameMode.Build
                ? mHiddenCalendarItems.TrueForAll(gap => gap.IsContentAlreadyFilled(Mode))
                : pStickersPlacedCalendarItems.Count >= mItemToBePlacedToEnableCheckBox;
        m_Checkmark.pState = isFull ? WidgetState.INTERACTIVE : WidgetState.DISABLED;
    }
}
