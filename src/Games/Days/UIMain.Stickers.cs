namespace ZVQMiniGames.Calendar.Bosko;

using DEZidaz.Tween;

/// <summary>Drag and drop of stickers between the menu and the page.</summary>
public partial class UIMain
{
    private const float FlyTime = .35f;
    private const float SettleTime = .15f;

    /// <summary>Distance by which a picture moves to the side so that the date stays visible, in canvas units.</summary>
    private const float BesideDate = 13;

    private UIWidget? mAttachedToPointerWidget;

    public bool pDraggingSticker => mAttachedToPointerWidget != null;

    public void AddStickersToStickerMenu() => mStickerMenu.Fill(mStickers);

    /// <summary>
    /// Enables the done button once all places are filled, even if there are more stickers than needed. The activity that is asked for stays
    /// in the menu until it lies on all its days, whatever else is on the page.
    /// </summary>
    public void CheckPlacedStickersCount()
    {
        mDoneBtn.pState = pNumStickersPlaced >= pNumStickersToPlace ? WidgetState.INTERACTIVE : WidgetState.DISABLED;
        var asked = _Questions.pCorrectAnswerValue;
        if (pMode == 1 || mStickerMenu.Find(asked) is not { } item)
            return;
        if (mPlacedStickers.Values.Count(sticker => (sticker as ISticker)?.pStickerID == asked) < pNumStickersToPlace)
            mStickerMenu.ReactivateSelected(asked);
        else
            item.pState = WidgetState.DISABLED;
    }

    /// <summary>Takes a sticker off its place.</summary>
    public void PickupSticker(UIWidget sticker)
    {
        if (FindStickerCurrentSlot(sticker) is not { } slot)
            return;
        mPlacedStickers[slot] = null;
        slot.MakeRoom(false);
        pNumStickersPlaced--;
        CheckPlacedStickersCount();
    }

    /// <summary>Puts a sticker on a place. Another one that lies there returns to the menu.</summary>
    public void PutStickerInSlot(StickerText slot, UIWidget sticker)
    {
        var old = mPlacedStickers[slot];
        if (old != null)
            ReturnSticker(old);
        else
            pNumStickersPlaced++;
        DropSticker(slot, sticker);
        mPlacedStickers[slot] = sticker;
        CheckPlacedStickersCount();
        Effects.Play(old != null ? _SwapSfx : _PutDownSfx);
    }

    public void DropSticker(StickerText slot, UIWidget sticker)
    {
        sticker.pLocalPosition = slot.pLocalPosition;
        sticker.pSize = sticker is StickerText ? slot.pSize : _StickerActivityTemplate.pSize;
        if (sticker is StickerActivity)
            sticker.pLocalPosition += new Vector3(BesideDate, 0, 0);
        slot.MakeRoom(true);
        sticker.Owner.Name = $"PlacedSticker{((ISticker)sticker).pStickerID}";
        _Fingers.pTaps.Settle(sticker);
    }

    public StickerText? FindStickerCurrentSlot(UIWidget sticker) =>
        mPlacedStickers.FirstOrDefault(place => place.Value == sticker).Key;

    /// <summary>Makes a sticker fly back to the menu, where it can be taken again.</summary>
    public void ReturnSticker(UIWidget sticker)
    {
        sticker.pCanReceiveInput = false;
        mStickerMenu.ReactivateSelected(((ISticker)sticker).pStickerID);
        Tween.MoveLocalTo(
            sticker.Owner,
            sticker.pLocalPosition,
            new Vector3(_MenuRectLoc, 0),
            new TweenParam(FlyTime, _ => _Page.RemoveWidget(sticker, true))
        );
    }

    public void RemoveOldStickers()
    {
        LetGo();
        _Page.ClearChildren();
        mStickerMenu.ClearChildren();
        mCalendarElements.Clear();
        mPlacedStickers.Clear();
        mStickers.Clear();
        mSlotsToEmpty.Clear();
        mShadows.Clear();
    }

    /// <summary>Ends the current drag.</summary>
    public void LetGo()
    {
        if (pDraggingSticker)
            _Fingers.DetachWidgetFromPointer(null);
    }

    private void OnPicked(UIWidget widget)
    {
        if (mAttachedToPointerWidget != null)
            ReturnSticker(mAttachedToPointerWidget);
        mAttachedToPointerWidget = null;
        if (pState != WidgetState.INTERACTIVE || _Fingers.pTaps.IsSettling(widget))
        {
            widget.DetachFromPointer();
            _Fingers.pSelectedWidget = null;
            return;
        }
        var sticker = widget;
        if (widget.pParentUI == mStickerMenu)
        {
            sticker =
                pMode == 1
                    ? mStickerMenu.PickupDateSticker((StickerText)widget)
                    : mStickerMenu.PickupActivitySticker(
                        (StickerActivity)widget,
                        pNumStickersToPlace == pNumStickersPlaced + 1
                    );
            _Page.AddWidget(sticker);
            sticker.pPosition = widget.pPosition;
            _Fingers.UpdateSelectedWidget(sticker);
        }
        else
            PickupSticker(widget);
        sticker.Owner.Name = "DragSticker";
        sticker.Owner.MoveToFront();
        mAttachedToPointerWidget = sticker;
        LetMenuScroll(false);
        Effects.Play(_PickUpSfx);
        SayName(((ISticker)sticker).pRolloverVo);
    }

    private void OnDropped(UIWidget? sticker, UIWidget? background, Vector3 from)
    {
        LetMenuScroll(true);
        if (sticker == null || sticker != mAttachedToPointerWidget)
            return;
        mAttachedToPointerWidget = null;
        // While the child is praised, the other hand may still hold a sticker, which belongs to no question then.
        if (pState == WidgetState.INTERACTIVE && FindSlot(sticker) is { } slot)
        {
            var place = sticker.pPosition;
            PutStickerInSlot(slot, sticker);
            sticker.Owner.GlideFrom(place, SettleTime);
        }
        else
            ReturnSticker(sticker);
        mStickerMenu.CloseGaps();
    }

    /// <summary>Keeps the menu from scrolling while a sticker is dragged.</summary>
    private void LetMenuScroll(bool isAllowed)
    {
        if (mStickerMenu.pScrollRect != null)
            mStickerMenu.pScrollRect.Enabled = isAllowed;
    }

    /// <summary>Returns the open place below a sticker that accepts its kind, or null.</summary>
    private StickerText? FindSlot(UIWidget sticker)
    {
        var place = sticker.pLocalPosition;
        var isName = ((ISticker)sticker).pStickerID >= DayName;
        return mPlacedStickers.Keys.FirstOrDefault(slot =>
            slot.pState == WidgetState.INTERACTIVE
            && slot.pStickerID >= DayName == isName
            && MathF.Abs(slot.pLocalPosition.X - place.X) <= ColumnStep / 2
            && MathF.Abs(slot.pLocalPosition.Y - place.Y) <= slot.pSize.Y / 2 + (isName ? NameHeight / 2 : 0)
        );
    }
}
