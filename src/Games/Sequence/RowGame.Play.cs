namespace ZVQMiniGames.Sequence;

using System.Collections;
using DEZidaz.Tween;

/// <summary>Dragging items into the row, checking it, and help that increases with every mistake.</summary>
public abstract partial class RowGame
{
    /// <summary>
    /// Number of wrong checks after which faint pictures show what belongs in the gaps, and after which the answer is shown.
    /// </summary>
    public int _ChecksBeforeHint = 2;
    public int _ChecksBeforeAnswer = 3;

    /// <summary>Spoken clue, played before the faint pictures appear.</summary>
    public SoundClip? m_CluePrompt;

    private int mAimed = -1;

    /// <summary>ID of the item whose name was spoken when it was touched, so that it isn't repeated when the item is dropped.</summary>
    private int mNamed = Empty;

    /// <summary>Card that a finger has taken out of the row, and the slot where it lay. A mere tap sends it home.</summary>
    private UIWidget? mTakenOut;
    private UIWidget? mTakenFrom;
    private bool mIsGoingHome;

    /// <summary>If true, an item can be dropped on an occupied slot; the one that lay there is then attached to the pointer.</summary>
    protected virtual bool Swaps => false;

    protected override SoundClip? pNextStep =>
        _GameUI._DoneButton.pInteractableInHierarchy ? Library.Load<SoundClip>("row-check") : null;

    protected UIWidget? Dragged => mDragDropController2D == null ? null : mDragDropController2D.pSelectedWidget;

    /// <summary>Says the name of the item that is touched.</summary>
    public override void ProcessHoverEnter(UIWidget inWidget)
    {
        if (mIsTutorialPlaying || Dragged != null && Dragged != inWidget)
            return;
        var place = GetDestIndexFromName(inWidget.Name);
        var thing = GetSrcIndexFromName(inWidget.Name);
        var id =
            place >= 0 ? mDestItemsList[place]![0]
            : thing >= 0 ? mSrcItemsList[thing]![0]
            : Empty;
        mNamed = SayName(VoiceOf(id)) ? id : Empty;
    }

    /// <summary>Takes an item out of the row: the drag continues with the item's own card.</summary>
    public override void OnItemPick2D(UIWidget inWidget)
    {
        mTakenOut = null;
        // The card may still be gliding home.
        Tween.Stop(inWidget.Owner);
        var index = GetDestIndexFromName(inWidget.Name);
        if (index < 0)
            return;
        var source =
            mDestItemsList[index]![0] == Empty || mDragDropController2D!.pTaps.IsSettling(inWidget)
                ? -1
                : GetSrcIndexFromDestIndex(index);
        if (source < 0)
        {
            mDragDropController2D!.DetachWidgetFromPointer(null);
            return;
        }
        EmptySlot(index);
        mSrcSlots[source].GoHome();
        mTakenOut = mSrcSlots[source].Card;
        mTakenFrom = inWidget;
        mDragDropController2D!.UpdateSelectedWidget(mTakenOut);
        _GameUI._DoneButton.pState = WidgetState.DISABLED;
    }

    /// <summary>A tapped item flies to the first gap.</summary>
    public override SceneObject? FindPlaceFor(SceneObject thing)
    {
        if (mTakenOut == null || mTakenOut.Owner != thing)
            return FindMove(false)?.Where;
        if (mDragDropController2D!.pTaps.IsConfirmed(mTakenFrom!))
            return mTakenFrom!.Owner;
        StartRoutine(SendHome(mTakenOut));
        return null;
    }

    public override void OnItemDrop2D(UIWidget? inWidget, UIWidget? inTarget, Vector3 inPreviousPosition)
    {
        if (inWidget == null || GetSrcIndexFromName(inWidget.Name) is not (>= 0 and var source))
            return;
        var index = mIsGoingHome ? -1 : FindGap(inWidget, inTarget);
        if (index < 0)
        {
            LetGo(mSrcSlots[source]);
            return;
        }
        DropItemOnSlot(source, index);
    }

    public override void CheckIfSequenceIsCorrect()
    {
        _GameUI._DoneButton.pState = WidgetState.DISABLED;
        EnableClickShield();
        ResetIdle();
        mNumberOfAttemps++;
        var isCorrect = CheckAnswers();
        (isCorrect ? _CorrectSFX : _WrongSFX).Play(null);
        React(isCorrect);
        if (!isCorrect)
            AddMistake(null);
        var voice = Speech.Say(isCorrect ? FindPraise() : FindComfort(mNumberOfAttemps >= _ChecksBeforeAnswer));
        StartRoutine(isCorrect ? ReadOut(voice) : Help(voice));
    }

    /// <summary>Marks each slot as right or wrong, and reports the answers.</summary>
    public bool CheckAnswers()
    {
        var isCorrect = true;
        for (var i = 0; i < mDestSlots.Length; i++)
        {
            var fits = IsItemAtCorrectSpot(i, i);
            isCorrect &= fits;
            mDestSlots[i].Card.pSprite = fits ? _SquareCorrect : _SquareIncorrect;
            if (mAnswersSequence[i]._AnswerID == null)
                continue;
            SetAnswer(mQuestion, fits ? mAnswersSequence[i]._AnswerID : "", null, true);
            if (fits)
                mAnswersSequence[i]._AnswerID = null;
        }
        // Each check is an attempt of its own.
        mQuestion?.StartAttempt();
        return isCorrect;
    }

    public override void OnGameComplete()
    {
        base.OnGameComplete();
        StopIdle();
    }

    /// <summary>
    /// Offers an item for the next gap, which may still be free or lie in a wrong slot. If the row is full, offers the button that checks
    /// it.
    /// </summary>
    public override (SceneObject What, SceneObject? Where)? FindMove(bool isRight)
    {
        if (_GameUI._DoneButton.pInteractableInHierarchy)
            return (_GameUI._DoneButton.Owner, null);
        var gap = Array.FindIndex(mDestItemsList, items => items![0] == Empty);
        if (_GameUI.pState != WidgetState.INTERACTIVE || gap < 0)
            return null;
        var free = Enumerable.Range(0, mSrcSlots.Length).Where(i => mSrcSlots[i].Card.pVisible).ToArray();
        var things = free.Where(i => mSrcItemsList[i]!.Contains(gap) == isRight)
            .Select(i => mSrcSlots[i])
            .Concat(Placed().Where(i => isRight && mDestItemsList[i]!.Contains(gap)).Select(i => mDestSlots[i]))
            .Concat(free.Select(i => mSrcSlots[i]));
        return things.FirstOrDefault() is { } thing ? (thing.Card.Owner, mDestSlots[gap].Card.Owner) : null;
    }

    /// <summary>Indices of the slots that the child has filled.</summary>
    protected IEnumerable<int> Placed() =>
        Enumerable
            .Range(0, mDestSlots.Length)
            .Where(i =>
                mAnswersSequence[i]._DisplayType != AnswerSequence.DisplayType.DISPLAY && mDestItemsList[i]![0] != Empty
            );

    /// <summary>Called when an item has been put into the row.</summary>
    protected virtual void OnItemPlaced() { }

    /// <summary>Called when an item is dropped where it doesn't fit.</summary>
    protected virtual void LetGo(Slot thing) => thing.Card.Owner.GlideLocalTo(thing.Home, .25f);

    /// <summary>Called when an item is returned from the row.</summary>
    protected virtual void TakeBack(Slot thing) => thing.GoHome();

    /// <summary>Lets figures that look on react to a check.</summary>
    protected virtual void React(bool isCorrect) { }

    /// <summary>Highlights the gap that would take the dragged item.</summary>
    protected override void Update()
    {
        base.Update();
        var aimed = Dragged != null && GetSrcIndexFromName(Dragged.Name) >= 0 ? FindGap(Dragged, null) : -1;
        if (aimed == mAimed)
            return;
        if (mAimed >= 0 && mAimed < mDestSlots.Length && mDestSlots[mAimed].Card.pSprite == _SlotHi)
            mDestSlots[mAimed].Card.pSprite = _SlotStill;
        if (aimed >= 0 && mDestItemsList[aimed]![0] == Empty)
            mDestSlots[aimed].Card.pSprite = _SlotHi;
        mAimed = aimed;
    }

    private IEnumerator SendHome(UIWidget card)
    {
        yield return null;
        if (Dragged != card)
            yield break;
        mIsGoingHome = true;
        mDragDropController2D!.DetachWidgetFromPointer(null);
        mIsGoingHome = false;
    }

    /// <summary>
    /// Finds the gap under the finger or, as small hands let go early, the nearest one within reach; -1 if there is none.
    /// </summary>
    private int FindGap(UIWidget card, UIWidget? target)
    {
        var index = target == null ? -1 : GetDestIndexFromName(target.Name);
        if (index < 0)
        {
            var near = Enumerable
                .Range(0, mDestSlots.Length)
                .Where(Takes)
                .Select(i => (Index: i, Distance: Vector3.Distance(mDestSlots[i].Card.pPosition, card.pPosition)))
                .DefaultIfEmpty((Index: -1, Distance: float.MaxValue))
                .MinBy(slot => slot.Distance);
            index = near.Distance < ((RectTransform)card.Transform).Rect.Width * .8f ? near.Index : -1;
        }
        return index >= 0 && Takes(index) ? index : -1;
    }

    private bool Takes(int index) =>
        mAnswersSequence[index]._DisplayType != AnswerSequence.DisplayType.DISPLAY
        && (mDestItemsList[index]![0] == Empty || Swaps);

    private void DropItemOnSlot(int source, int index)
    {
        var displaced = mDestItemsList[index]![0] == Empty ? -1 : GetSrcIndexFromDestIndex(index);
        OnItemDrop(source, index);
        var id = mSrcItemsList[source]![0];
        mDestSlots[index]
            .Show(
                id < mAnswersSequence.Count
                    ? mAnswersSequence[id].pAsset
                    : mDistractorAssets[id - mAnswersSequence.Count]
            );
        mDestSlots[index].Card.pSprite = _SquareStill;
        mDestSlots[index].Card.Owner.Tag = Draggable;
        mDragDropController2D!.pTaps.Settle(mDestSlots[index].Card);
        mSrcSlots[source].GoHome();
        mSrcSlots[source].Card.pVisible = false;
        OnItemPlaced();
        if (id != mNamed)
            SayName(VoiceOf(id));
        if (IsSequenceFilled())
            _GameUI._DoneButton.pState = WidgetState.INTERACTIVE;
        if (displaced < 0)
            return;
        mSrcSlots[displaced].GoHome();
        mDragDropController2D!.AttachWidgetToPointer(mSrcSlots[displaced].Card, mDragDropController2D.pPrevPointerID);
    }

    protected void FreeSlot(int index)
    {
        TakeBack(mSrcSlots[GetSrcIndexFromDestIndex(index)]);
        EmptySlot(index);
    }

    private void EmptySlot(int index)
    {
        mDestItemsList[index] = [Empty];
        mDestSlots[index]
            .Show(
                mAnswersSequence[index]._DisplayType == AnswerSequence.DisplayType.HINT
                    ? mAnswersSequence[index].pAsset
                    : null,
                isFaint: true
            );
        mDestSlots[index].Card.pSprite = _SlotStill;
        mDestSlots[index].Card.Owner.Tag = "";
    }

    /// <summary>
    /// Coroutine after a wrong check: returns the wrong items, later shows faint pictures of what belongs there, and finally the answer.
    /// </summary>
    private IEnumerator Help(Wait comfort)
    {
        yield return comfort;
        ResetIdle();
        if (mNumberOfAttemps >= _ChecksBeforeAnswer)
        {
            for (var i = 0; i < mDestSlots.Length; i++)
            {
                mDestSlots[i].Show(mAnswersSequence[i].pAsset);
                mDestSlots[i].Card.pSprite = _SquareCorrect;
            }
            PutAwayAnswers();
            yield return Speech.Say(_CorrectSeqVO);
            yield return ReadOut(null);
            yield break;
        }
        if (mNumberOfAttemps == _ChecksBeforeHint - 1)
            Speech.Say(m_CluePrompt);
        for (var i = 0; i < mDestSlots.Length; i++)
        {
            if (IsItemAtCorrectSpot(i, i))
            {
                mDestSlots[i].Card.pSprite = _SquareStill;
                continue;
            }
            if (mNumberOfAttemps >= _ChecksBeforeHint)
                mAnswersSequence[i]._DisplayType = AnswerSequence.DisplayType.HINT;
            FreeSlot(i);
        }
        DisableClickShield();
    }

    /// <summary>Hides the loose items that the shown answer has put into the row, and returns those that it has replaced.</summary>
    private void PutAwayAnswers()
    {
        for (var i = 0; i < mSrcSlots.Length; i++)
            if (mSrcItemsList[i]![0] < mAnswersSequence.Count)
                mSrcSlots[i].Card.pVisible = false;
            else if (!mSrcSlots[i].Card.pVisible)
                TakeBack(mSrcSlots[i]);
    }

    private IEnumerator ReadOut(Wait? praise)
    {
        LockAtTheEnd();
        yield return praise;
        yield return Admire(Read());
        // Without a pause, "5 + 1 = 6" and the next sum sound like one.
        if (!pIsLastQuestion)
            yield return Wait.Seconds(ReactionTime);
        DisplayNextQuestion();
    }

    private IEnumerator Read()
    {
        for (var i = 0; i < mDestSlots.Length; i++)
        {
            foreach (var slot in mDestSlots)
                slot.Card.pSprite = _SquareStill;
            mDestSlots[i].Card.pSprite = _SquareCorrect;
            Tween.ScaleTo(
                mDestSlots[i].Card.Owner,
                new Vector2(1.15f),
                Vector2.One,
                new TweenParam(.3f, EaseType.EaseOutQuad)
            );
            yield return ReadItem(i);
        }
    }
}
