/*
 * Changes the calendar between attempts, using the state kept by the drag-and-drop half of the
 * class. In Build mode it works through the list of gaps; with stickers it uses the lists of
 * placed and wrong days. A slot's tag decides whether it takes part: the placeholder tag opens it
 * for a drop, Locked closes it. Wrong stickers must be cleared before the rest are locked, since
 * locking doesn't check them again.
 */
namespace ZVQMiniGames.Calendar;

/// <summary>Actions that the scene triggers after voice lines: show what is wrong, lock what is right, and clear the calendar.</summary>
public partial class UICalendarMain
{
    /// <summary>True if every gap holds its own item. Also resets the number of placed items.</summary>
    public bool IsCalendarBuildCorrect()
    {
        // An empty gap makes the result false, and an empty list of gaps makes it true.
        mItemPlacedCount = 0;
        return !mHiddenCalendarItems.Exists(item =>
            item.pCurrentContent != item.pActualContent || !item.IsContentAlreadyFilled(GameMode.Build)
        );
    }

    /// <summary>Fills the gaps for the child and presses the done button.</summary>
    public void AutoCorrectCalendarItem()
    {
        LetGo();
        foreach (var item in mHiddenCalendarItems)
        {
            item.DisplayShadow(false);
            item.pCurrentContent = item.pActualContent;
            item.pText = item.Owner.Name;
            item.pVisible = true;
        }
        // Goes through the normal click path, so the answer is checked again and the event is
        // raised as if the child had pressed the button.
        OnClick(m_Checkmark, null);
    }

    public void ShadowCalendarItems()
    {
        foreach (var item in mHiddenCalendarItems)
            item.DisplayShadow(true);
    }

    public void RemoveWrongCalendarItems()
    {
        mItemPlacedCount = 0;
        // Runs backwards because RemoveAt shifts the later entries. With three gaps and the middle
        // one right, index 1 is removed and index 0 is still visited.
        for (var i = mHiddenCalendarItems.Count - 1; i >= 0; i--)
        {
            var item = mHiddenCalendarItems[i];
            var slot = mHiddenCalendarItems[i].pParentWidget!;
            if (item.pCurrentContent == item.pActualContent)
            {
                mHiddenCalendarItems.RemoveAt(i);
                slot.Owner.Tag = Locked;
                slot.pState = WidgetState.NOT_INTERACTIVE;
                slot.pAlpha = 0;
                continue;
            }
            item.pVisible = false;
            slot.Owner.Tag = m_PlaceHolderTag;
            // Gives the tray its item back, looked up by the wrong content that lay in the gap.
            m_UIStickersMenu.GetCalendarItem(item.pCurrentContent, item._Type)?.UpdateUseCount(true);
        }
        mItemToBePlacedToEnableCheckBox = mHiddenCalendarItems.Count;
    }

    public void DisableUI(bool isDisabled) => pState = isDisabled ? WidgetState.DISABLED : WidgetState.INTERACTIVE;

    public void SetupCalendarForQAMode()
    {
        pStickersPlacedCalendarItems.Clear();
        pWrongStickersPlaced.Clear();
        mItemPlacedCount = 0;
        // One sticker is enough to enable the done button.
        mItemToBePlacedToEnableCheckBox = 1;
        foreach (var item in mHiddenCalendarItems)
            item.pParentWidget!.pAlpha = 0;
        ResetDayMenu();
        ResetDateMenu();
    }

    public void ResetDayMenu()
    {
        foreach (var item in ItemsOf(m_UICalendar.pDaysMenu))
            item.DisplayShadow(false);
    }

    public void ResetDateMenu()
    {
        foreach (var item in ItemsOf(m_UICalendar.pDateMenu))
            Await(item);
    }

    public void ResetDateMenuExceptLockedWidget()
    {
        foreach (var item in ItemsOf(m_UICalendar.pDateMenu))
        {
            // Await overwrites the tag, so it is read first and put back if the slot was locked.
            var tag = item.pParentWidget!.Owner.Tag;
            Await(item);
            if (tag == Locked)
                item.pParentWidget.Owner.Tag = tag;
        }
    }

    public void ClearWrongStickerFromTheCalendar()
    {
        foreach (var item in pWrongStickersPlaced)
        {
            item.ClearSticker();
            item.pParentWidget!.Owner.Tag = m_PlaceHolderTag;
            pStickersPlacedCalendarItems.Remove(item);
        }
        pWrongStickersPlaced.Clear();
        // If 2 of 5 placed stickers were wrong, the count becomes 3.
        mItemPlacedCount = pStickersPlacedCalendarItems.Count;
    }

    public void LockCorrectPlacedStickers()
    {
        foreach (var item in pStickersPlacedCalendarItems)
            item.pParentWidget!.Owner.Tag = Locked;
    }

    /// <summary>
    /// Leaves lists, count and tags alone; SetupCalendarForQAMode resets those.
    /// </summary>
    public void ClearAllStickerFromTheCalendar()
    {
        foreach (var item in ItemsOf(m_UICalendar.pDateMenu))
            item.ClearSticker();
    }

    public void HideFlashWidgets()
    {
        foreach (var item in ItemsOf(m_UICalendar.pDateMenu))
            item.Flash(false);
    }

    /// <summary>Returns the dragged item to the tray.</summary>
    public void LetGo()
    {
        if (mSelectedStickersMenuItem == null)
            return;
        m_DragDropController.DetachWidgetFromPointer(null);
        ResetItem();
    }

    private void Await(CalendarItem item)
    {
        item.DisplayShadow(false);
        // A drop is refused unless the types match, so the date takes on the stickers' type.
        item._Type = m_StickerType;
        item.pParentWidget!.Owner.Tag = m_PlaceHolderTag;
        item.pParentWidget.pState = WidgetState.INTERACTIVE;
    }

    /// <summary>
    /// Slots without an item are skipped, as OfType drops nulls.
    /// </summary>
    private static IEnumerable<CalendarItem> ItemsOf(UIMenu menu) =>
        menu.pChildWidgets.Select(UICalendar.FindItem).OfType<CalendarItem>();
}
