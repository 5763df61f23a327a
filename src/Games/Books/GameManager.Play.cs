namespace ZVQMiniGames.Sequence.Book;

using System.Collections;
using DEZidaz.Tween;

/// <summary>Moves and checks: stickers go between the board and the books, and each failed check brings more help.</summary>
public partial class GameManager
{
    /// <summary>Shortest time for which a completed row stays on screen while it is read out, in milliseconds.</summary>
    public const int CORRECT_SEQ_TIME = 2000;

    private const int ChecksBeforeClue = 2;
    private const int ChecksBeforeHint = 3;
    private const int ChecksBeforeAnswer = 4;
    private const float FlyTime = .25f;
    private const float SilentItemTime = .4f;
    private const float FaintShade = .35f;
    private const float AimedTurn = 9;

    protected override SoundClip? pNextStep =>
        m_UIMain._DoneButton.pInteractableInHierarchy ? Library.Load<SoundClip>("lunch-check") : null;

    /// <summary>Called when a sticker is picked up; its place on a book becomes free.</summary>
    public override void OnItemPick3D(SceneObject inObject)
    {
        if (GetStickerComponent(inObject) is not { } sticker)
            return;
        ResetIdle();
        mTakenFrom = sticker.pParentSticker;
        Free(sticker);
        sticker.Owner.SetParent(null);
        sticker.Transform.LocalScale = CellSize;
        UpdateSelectedItem(inObject);
        m_UIMain._DoneButton.pState = WidgetState.DISABLED;
        Effects.Play(m_ItemPickSFX);
        SayName(VoiceOf(mSrcItemsList[IndexOf(sticker)]![0]));
    }

    /// <summary>
    /// A tap on a sticker in a book sends it back to the board while other books are free, unless it was placed only just now.
    /// </summary>
    public override SceneObject? FindPlaceFor(SceneObject thing)
    {
        if (mTakenFrom == null || mDestItemsList.Count(items => items![0] == Empty) == 1)
            return base.FindPlaceFor(thing);
        if (mDragDropController3D!.pTaps.IsConfirmed(thing))
            return mTakenFrom.Owner;
        StartRoutine(SendHome());
        return null;
    }

    public override void OnItemDrop3D(SceneObject? inObject, SceneObject? inTarget)
    {
        if (GetStickerComponent(inObject) is not { } sticker)
            return;
        if (mIsGoingHome)
        {
            SnapStickerToBoard(sticker);
            return;
        }
        var other = GetStickerComponent(inTarget);
        var place = other == null ? FindPlace(inTarget) : other.pParentSticker;
        if (other != null)
            MakeRoom(other);
        if (place != null && mDestItemsList[Array.IndexOf(mPlaceHolders, place)]![0] == Empty)
            SnapStickerToBook(sticker, place, true);
        else
            SnapStickerToBoard(sticker);
    }

    public override void CheckIfSequenceIsCorrect()
    {
        m_UIMain._DoneButton.pState = WidgetState.DISABLED;
        EnableUI(false);
        ResetIdle();
        EnableInputOnStickers(mStickers, false);
        mNumberOfAttemps++;
        var isCorrect = true;
        for (var i = 0; i < mPlaceHolders.Length; i++)
        {
            var fits = IsItemAtCorrectSpot(i, i);
            isCorrect &= fits;
            mPlaceHolders[i].ShowHighlight(true, fits ? m_CorrectHighlight : m_WrongHighlight);
            if (mAnswersSequence[i]._AnswerID == null)
                continue;
            SetAnswer(mQuestion, fits ? mAnswersSequence[i]._AnswerID : "", null, true);
            if (fits)
                mAnswersSequence[i]._AnswerID = null;
        }
        // Each check is an attempt of its own.
        mQuestion?.StartAttempt();
        if (!isCorrect)
            AddMistake(null);
        if (isCorrect || mNumberOfAttemps >= ChecksBeforeAnswer)
            LockAtTheEnd();
        _Owl.Play(isCorrect ? "OwlWin" : "OwlWonder");
        (isCorrect ? _CorrectSFX : _WrongSFX).Play(null);
        var voice = Speech.Say(isCorrect ? FindPraise() : FindComfort(mNumberOfAttemps >= ChecksBeforeAnswer));
        StartRoutine(After(voice, isCorrect ? EndCorrectVO : EndWrongVO));
    }

    /// <summary>
    /// Called after a failed check: wrong stickers come off. The second failure adds a spoken clue, the third faint pictures of the
    /// answers, and the fourth the solution.
    /// </summary>
    public void EndWrongVO()
    {
        ResetIdle();
        if (mNumberOfAttemps >= ChecksBeforeAnswer)
        {
            ShowAnswer();
            return;
        }
        if (mNumberOfAttemps == ChecksBeforeClue)
            Speech.Say(m_CluePrompt);
        for (var i = 0; i < mPlaceHolders.Length; i++)
        {
            mPlaceHolders[i].ShowHighlight(false, null);
            if (IsItemAtCorrectSpot(i, i))
                continue;
            if (mNumberOfAttemps >= ChecksBeforeHint)
                mAnswersSequence[i]._DisplayType = AnswerSequence.DisplayType.HINT;
            RevertSticker(i);
        }
        EnableUI(true);
    }

    /// <summary>Reads out the completed row, book by book.</summary>
    public void EndCorrectVO()
    {
        foreach (var place in mPlaceHolders)
            place.ShowHighlight(false, null);
        mSoundToPlay = 0;
        mShownUntil = Clock.Game + CORRECT_SEQ_TIME / 1000f;
        EndItemVO();
    }

    public void EndItemVO()
    {
        if (mSoundToPlay > 0)
            mPlaceHolders[mSoundToPlay - 1].ShowHighlight(false, null);
        if (mSoundToPlay >= mPlaceHolders.Length)
        {
            StartRoutine(After(Wait.While(() => Clock.Game < mShownUntil), LoadQuestion));
            return;
        }
        mPlaceHolders[mSoundToPlay].ShowHighlight(true, m_CorrectHighlight);
        var book = m_Books[mSoundToPlay];
        Tween.ScaleTo(
            book,
            book.Transform.LocalScale * 1.1f,
            book.Transform.LocalScale,
            new TweenParam(.3f, EaseType.EaseOutQuad)
        );
        var voice = mReadingVOs[mSoundToPlay++];
        StartRoutine(After(voice == null ? Wait.Seconds(SilentItemTime) : Speech.Say(voice), EndItemVO));
    }

    /// <summary>
    /// Suggests a sticker, from the board or a wrong book, for the next free book. Once the row is full, the button that checks it is the
    /// only move.
    /// </summary>
    public override (SceneObject What, SceneObject? Where)? FindMove(bool isRight)
    {
        if (m_UIMain._DoneButton.pInteractableInHierarchy)
            return (m_UIMain._DoneButton.Owner, null);
        if (m_UIMain.pState != WidgetState.INTERACTIVE)
            return null;
        var gap = Array.FindIndex(mDestItemsList, items => items![0] == Empty);
        Sticker[] free =
        [
            .. mStickers
                .Where(sticker => sticker.Owner.Active && (isRight || sticker.pParentSticker == null))
                .OrderBy(sticker => sticker.pParentSticker != null),
        ];
        if (gap < 0 || free.Length == 0)
            return null;
        var wanted = Array.Find(free, sticker => mSrcItemsList[IndexOf(sticker)]!.Contains(gap) == isRight);
        return ((wanted == null ? free[0] : wanted).Owner, mPlaceHolders[gap].Owner);
    }

    /// <summary>Returns the loose sticker on an object, or null.</summary>
    public Sticker? GetStickerComponent(SceneObject? inObject) =>
        inObject == null ? null : Array.Find(mStickers, sticker => sticker.Owner == inObject);

    /// <summary>Brings the dragged sticker in front of everything else and makes it follow the finger.</summary>
    public void UpdateSelectedItem(SceneObject inObject)
    {
        if (mDragDropController3D == null || mDragDropController3D._Camera == null)
            return;
        Tween.Stop(inObject);
        var place = inObject.Transform;
        place.Position = place.Position with
        {
            Z = mDragDropController3D._Camera.Transform.Position.Z + m_DragDistFromCamera,
        };
        place.LocalRotation = Quaternion.Identity;
        mDragDropController3D.UpdateSelectedItem(inObject);
    }

    public static void SetStikcerInfo(Sticker inSticker, string inText, Texture? inTexture, SoundClip? inClip) =>
        inSticker.SetStickerInfo(inText, inTexture, inClip);

    public void SnapStickerToBook(Sticker inSticker, Sticker inPlace, bool inCheck)
    {
        inSticker.Owner.SetParent(inPlace.Owner);
        inSticker.Transform.LocalRotation = Quaternion.Identity;
        inSticker.Transform.LocalScale = m_PlaceHolderScaleOffset;
        inSticker.Owner.GlideLocalTo(m_PlaceHolderPosOffset, FlyTime);
        inSticker.pParentSticker = inPlace;
        if (mDragDropController3D != null)
            mDragDropController3D.pTaps.Settle(inSticker.Owner);
        inPlace.EnableInput(false);
        ShowItem(inPlace, null);
        OnItemDrop(inSticker.Name, inPlace.Name);
        Effects.Play(m_ItemDropSFX);
        if (!inCheck || !IsSequenceFilled())
            return;
        EnableUI(true);
        m_UIMain._DoneButton.pState = WidgetState.INTERACTIVE;
    }

    public void SnapStickerToBoard(Sticker inSticker)
    {
        inSticker.Owner.SetParent(m_StickerBoard.Owner);
        inSticker.Transform.Rotation = m_BoardTopLeftMarker.Rotation;
        inSticker.Transform.LocalScale = CellSize;
        inSticker.Owner.GlideTo(mSrcPositions[IndexOf(inSticker)], FlyTime);
        inSticker.EnableInput(true);
    }

    /// <summary>Sends a wrong sticker from its book back to the board.</summary>
    public void RevertSticker(int inIndex)
    {
        if (Array.Find(mStickers, sticker => sticker.pParentSticker == mPlaceHolders[inIndex]) is not { } sticker)
            return;
        Free(sticker);
        SnapStickerToBoard(sticker);
    }

    private IEnumerator SendHome()
    {
        yield return null;
        mIsGoingHome = true;
        mDragDropController3D!.DetachObjectFromPointer();
        mIsGoingHome = false;
    }

    /// <summary>Frees an occupied place. On a tablet the other sticker returns to the board; a mouse picks it up instead.</summary>
    private void MakeRoom(Sticker other)
    {
        if (!Platform.IsMobile())
        {
            mDragDropController3D!.AttachObjectToPointer(other.Owner, mDragDropController3D.pPrevFingerID);
        }
        else if (other.pParentSticker != null)
        {
            Free(other);
            SnapStickerToBoard(other);
        }
    }

    private void Free(Sticker sticker)
    {
        var place = sticker.pParentSticker;
        if (place == null)
            return;
        sticker.pParentSticker = null;
        var index = Array.IndexOf(mPlaceHolders, place);
        mDestItemsList[index] = [Empty];
        place.EnableInput(true);
        if (mAnswersSequence[index]._DisplayType == AnswerSequence.DisplayType.HINT)
            ShowItem(place, index, FaintShade);
    }

    /// <summary>Shows the solution: each sticker goes to its own book.</summary>
    private void ShowAnswer()
    {
        foreach (var sticker in mStickers)
            Free(sticker);
        for (var i = 0; i < mStickers.Length; i++)
            if (mSrcItemsList[i]![0] is var item and not Empty)
                SnapStickerToBook(mStickers[i], mPlaceHolders[item], false);
        foreach (var place in mPlaceHolders)
            place.ShowHighlight(true, m_CorrectHighlight);
        StartRoutine(After(Speech.Say(_CorrectSeqVO), EndCorrectVO));
    }

    private void ShowItem(Sticker sticker, int? item, float shade = 1)
    {
        var asset = item is { } index ? mAnswersSequence[index].pAsset : null;
        SetStikcerInfo(
            sticker,
            asset?.pTexture == null ? asset?.Description ?? "" : "",
            asset?.pTexture,
            item is { } named ? mItemVOs[named] : null
        );
        sticker.pImageVisible = asset?.pTexture != null;
        if (sticker.m_Image is SpriteRenderer picture)
            picture.Color = Color.White.WithAlpha(shade);
        var text = sticker.m_Text;
        if (text == null)
            return;
        text.Color = text.Color.WithAlpha(shade);
        var word = text.Content;
        // All words share the size at which the widest one of the row fits.
        text.Content = Lettering.FindWidest(mAnswersSequence.Select(one => one.pAsset?.Description ?? ""));
        text.Transform.LocalScale = Vector3.One;
        text.Transform.LocalScale = new Vector3(
            Math.Min(1, sticker.m_Image!.Transform.WorldScale.X * .9f / Math.Max(text.WorldBox.Size.X, .01f))
        );
        text.Content = word;
    }

    private Sticker? FindPlace(SceneObject? place) =>
        place == null ? null : Array.Find(mPlaceHolders, holder => holder.Owner == place);

    /// <summary>Tilts the book that would receive the dragged sticker.</summary>
    private void Aim(Sticker? place)
    {
        if (place != null && mDestItemsList[Array.IndexOf(mPlaceHolders, place)]![0] != Empty)
            place = null;
        if (place == mAimed)
            return;
        if (mAimed != null)
            Lean(mAimed, 0);
        if (place != null)
            Lean(place, AimedTurn);
        mAimed = place;
    }

    private static void Lean(Sticker place, float turn)
    {
        var body = place.Owner.Parent!;
        Tween.RotateLocalTo(
            body,
            body.Transform.LocalEuler,
            new Vector3(turn, 0, 0),
            new TweenParam(.12f, EaseType.EaseOutQuad)
        );
    }

    private int IndexOf(Sticker sticker) => Array.IndexOf(mStickers, sticker);
}
