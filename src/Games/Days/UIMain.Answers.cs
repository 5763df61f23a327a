/*
 * Compares the IDs of placed stickers with those of the slots below them, in both modes.
 * KeepRightStickers locks matches, sends the rest back and records their slots in mSlotsToEmpty,
 * which is kept until the next check or reset and feeds both pWasOtherDay and the hints. Hints
 * therefore have to be loaded after a check. FindMove only reads the state of the page to suggest
 * a move, while PlaceCorrectActivitiyStickers fills the open slots itself.
 */
namespace ZVQMiniGames.Calendar.Bosko;

/// <summary>Checks the stickers on the page, and helps to find the right ones.</summary>
public partial class UIMain
{
    /// <summary>True if the last mistake was a wrong day, and not only a wrong picture on it.</summary>
    public bool pWasOtherDay => mSlotsToEmpty.Exists(slot => slot.pStickerID != _Questions.pCorrectAnswerValue);

    /// <summary>Locks right stickers and returns wrong ones to the menu. True if there were no wrong ones.</summary>
    public bool IsCalendarRebuildCorrect() => KeepRightStickers();

    /// <summary>
    /// The same comparison works in mode 2, because DoNextQuestion gives the days that answer the
    /// question the ID of the asked sticker.
    /// </summary>
    public bool ActivityStickersCorrect() => KeepRightStickers();

    /// <summary>Shows faintly what belongs on the places that were wrong.</summary>
    public void LoadShadows()
    {
        RemoveShadows();
        foreach (var slot in mSlotsToEmpty)
        {
            var id = Shadow + mShadows.Count;
            var place = new Vector2(slot.pLocalPosition.X, slot.pLocalPosition.Y);
            // An ID of 1002 yields the name of day 2, while 17 yields the text 17.
            var shadow =
                slot.pStickerID >= DayName
                    ? Put(
                        _DayNamePlaced,
                        "Shadow",
                        _DayNames.GetDisplayName(slot.pStickerID - DayName),
                        NameHeight,
                        id,
                        place
                    )
                    : Put(_DatePlaced, "Shadow", $"{slot.pStickerID}", DateHeight, id, place);
            shadow.Owner.MoveToFront();
            shadow.pCanReceiveInput = false;
            shadow.pTextColor = shadow.pTextColor.WithAlpha(.3f);
            mShadows.Add(shadow);
        }
    }

    /// <summary>Shows the hints of <see cref="LoadShadows"/> more clearly.</summary>
    public void ApplyShadows()
    {
        LoadShadows();
        foreach (var shadow in mShadows)
            shadow.pTextColor = shadow.pTextColor.WithAlpha(.6f);
    }

    public void FlashSlotAndSticker()
    {
        foreach (var cell in FindAnswers())
            cell.pColor = Color.Yellow;
        mStickerMenu.FlashSticker(_Questions.pCorrectAnswerValue);
    }

    public void StopSlotAndStickerFlash()
    {
        // Has to run before the next question is loaded: cells are found by the current answer, so
        // a changed value would leave the old ones yellow.
        foreach (var cell in FindAnswers())
            cell.pColor = Color.Clear;
        mStickerMenu.StopFlashSticker();
    }

    /// <summary>Puts the missing stickers or dates in their places for the child.</summary>
    public void PlaceCorrectActivitiyStickers()
    {
        // A held sticker lies in no slot, so the drag has to end before open slots are collected.
        LetGo();
        KeepRightStickers();
        // The array is taken before the loop, since placing stickers changes the values tested
        // here and open[^1] must stay the last slot.
        var open = mPlacedStickers
            .Keys.Where(slot =>
                mPlacedStickers[slot] == null && (pMode == 1 || slot.pStickerID == _Questions.pCorrectAnswerValue)
            )
            .ToArray();
        foreach (var slot in open)
        {
            if (mStickerMenu.Find(slot.pStickerID) is not { } item)
                continue;
            UIWidget sticker =
                pMode == 1
                    ? mStickerMenu.PickupDateSticker((StickerText)item)
                    : mStickerMenu.PickupActivitySticker((StickerActivity)item, slot == open[^1]);
            _Page.AddWidget(sticker);
            PutStickerInSlot(slot, sticker);
        }
        mStickerMenu.CloseGaps();
    }

    /// <summary>
    /// Suggests a sticker and its place, the scroll arrow that leads to the sticker, or the done button once all places are filled.
    /// </summary>
    public (SceneObject What, SceneObject? Where)? FindMove(bool isRight)
    {
        if (pState != WidgetState.INTERACTIVE)
            return null;
        var open = mPlacedStickers.Keys.Where(slot => slot.pState == WidgetState.INTERACTIVE).ToList();
        // With a sticker in hand, only the target is returned: a fitting slot, or else the month
        // name, which isn't a slot.
        if (mAttachedToPointerWidget is ISticker held)
            return (FindFree(held) is { } place ? place.Owner : mTxtMonthName.Owner, null);
        var wrong = open.Find(slot =>
            mPlacedStickers[slot] is ISticker sticker && sticker.pStickerID != slot.pStickerID
        );
        if (isRight && wrong != null)
        {
            var lost = mPlacedStickers[wrong]!;
            // A 12 lying on slot 14 goes to slot 12 if that is empty, otherwise to the month name.
            var home = open.Find(slot =>
                mPlacedStickers[slot] == null && slot.pStickerID == ((ISticker)lost).pStickerID
            );
            return (lost.Owner, home == null ? mTxtMonthName.Owner : home.Owner);
        }
        // Pressing done is the right move only without wrong stickers, and the wrong move only
        // with one. Otherwise there is no suggestion.
        if (mDoneBtn.pInteractable)
            return isRight == (wrong == null) ? (mDoneBtn.Owner, null) : null;
        // True sorts first here, so an item out of view is reached only if no visible one has a
        // fitting slot.
        foreach (
            var item in mStickerMenu
                .pChildWidgets.Where(item => item.pInteractable)
                .OrderByDescending(mStickerMenu.IsInView)
        )
        {
            var id = ((ISticker)item).pStickerID;
            if (pMode == 2 && id != _Questions.pCorrectAnswerValue)
                continue;
            if (FindFree((ISticker)item) is not { } slot)
                continue;
            if (mStickerMenu.IsInView(item))
                return (item.Owner, slot.Owner);
            return isRight && mStickerMenu.FindArrowTo(item) is { } arrow ? (arrow.Owner, null) : null;
        }
        return null;

        // With isRight false it looks for a mistake that the page would accept: a date 5 gets an
        // empty date slot other than 5, never the slot of a day name.
        StickerText? FindFree(ISticker sticker) =>
            open.Find(slot =>
                mPlacedStickers[slot] == null
                && slot.pStickerID == sticker.pStickerID == isRight
                && slot.pStickerID >= DayName == sticker.pStickerID >= DayName
            );
    }

    private bool KeepRightStickers()
    {
        mSlotsToEmpty.Clear();
        RemoveShadows();
        foreach (var (slot, sticker) in mPlacedStickers.ToArray())
        {
            if (sticker == null || slot.pState != WidgetState.INTERACTIVE)
                continue;
            if (((ISticker)sticker).pStickerID == slot.pStickerID)
            {
                sticker.pState = slot.pState = WidgetState.NOT_INTERACTIVE;
                CopyEffects(slot, sticker);
                continue;
            }
            mSlotsToEmpty.Add(slot);
            // Has to come before ReturnSticker, which neither empties the slot nor lowers the
            // count.
            PickupSticker(sticker);
            ReturnSticker(sticker);
        }
        // ReturnSticker makes menu items interactive again, so the state of the asked one is
        // settled from what remains on the page.
        CheckPlacedStickersCount();
        // Empty slots don't count as wrong, so a page without stickers gives true.
        return mSlotsToEmpty.Count == 0;
    }

    /// <summary>Removes the background of a right date or name, so that it looks as if it had been printed there.</summary>
    private static void CopyEffects(StickerText slot, UIWidget sticker)
    {
        if (sticker is StickerText)
            slot.pColor = sticker.pColor = Color.Clear;
    }

    private void ChooseActivityStickers()
    {
        // The position after shuffling links picture, ID and clip: question 2 has the ID
        // StickerOffsetID + 2, and GetActivityVo subtracts the offset again. The list needs at
        // least pNumQuestions pictures, and its order must hold while these stickers are in use.
        Utilities.Shuffle(_ActivityImage);
        var size = Math.Min(PictureSize, mStickerMenu.FindRoomForEach(pNumQuestions));
        for (var question = 0; question < pNumQuestions; question++)
        {
            var sticker = (StickerActivity)_StickerActivityTemplate.Duplicate();
            sticker.Initialize(Vector3.Zero, _ActivityImage[question], QuestionBuilder.StickerOffsetID + question);
            sticker.Owner.Active = true;
            sticker.pRolloverVo = GetActivityVo(question);
            sticker.pSize = new Vector2(size);
            mStickers.Add(sticker);
        }
        AddStickersToStickerMenu();
    }

    /// <summary>Clip with the name of the activity that is asked for.</summary>
    public SoundClip? GetActivityVo() =>
        GetActivityVo(_Questions.pCorrectAnswerValue - QuestionBuilder.StickerOffsetID);

    private SoundClip? GetActivityVo(int question) => Library.Load<SoundClip>("word-" + _ActivityImage[question].Name);

    private IEnumerable<StickerText> FindAnswers() =>
        mCalendarElements.Where(cell => cell.pStickerID == _Questions.pCorrectAnswerValue);

    private void RemoveShadows()
    {
        foreach (var shadow in mShadows)
            _Page.RemoveWidget(shadow, true);
        mShadows.Clear();
    }
}
