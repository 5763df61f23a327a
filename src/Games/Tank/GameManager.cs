namespace ZVQMiniGames.Sequence.Tank;

using System.Collections;

/// <summary>Tank: the child drags bubbles with answers, which float through a tank, into the gaps of a row.</summary>
public class GameManager : RowGame
{
    private const float BlowPause = .15f;
    private const float LongestBreath = 1;
    private const float SizeWithoutRange = 65;

    /// <summary>Factor by which cards and bubbles may grow for long words, and the width available for the cards.</summary>
    private const float Growth = 1.3f;
    private const float RowRoom = 836;
    private const float WidestCastle = 1020;

    public UITankMain _UiTankMain;
    public StarFish _StarFish;

    /// <summary>Area in which the bubbles float.</summary>
    public RectTransform _Water;

    /// <summary>Castle that carries the row. It is wide enough for the row, one more slot and the towers, within limits.</summary>
    public RectTransform _Castle;
    public float m_CastlePillarWidth = 250;
    public float m_MinBubblesOnCastle = 4;
    public float m_MaxBubblesOnCastle = 10;

    /// <summary>The first range that includes the length of the row applies.</summary>
    public BubbleSizeRange[] m_BubbleSizeRanges;

    /// <summary>Played when a bubble is taken.</summary>
    public SoundClip? _BubbleSFX;

    /// <summary>Played when an answer is put into the row, or let go in the water.</summary>
    public SoundClip? _PlaceAnswerVO;
    public SoundClip? _MoveBackBubblesSFX;

    private readonly Queue<Slot> mResetBubblesList = [];
    private bool mIsBlowing;
    private bool mHasBlown;

    private IEnumerable<Bubble> Bubbles => mSrcSlots.Select(slot => slot.Card.Get<Bubble>()!);

    protected override void Update()
    {
        base.Update();
        _UiTankMain._CheckMarkDelete.pState =
            _GameUI.pState == WidgetState.INTERACTIVE && mDestItemsList.Length > 0 && Placed().Any()
                ? WidgetState.INTERACTIVE
                : WidgetState.DISABLED;
    }

    public override void ProcessHoverEnter(UIWidget inWidget)
    {
        base.ProcessHoverEnter(inWidget);
        if (inWidget.Get<Bubble>() is { } bubble)
            bubble.Highlight(true);
    }

    public override void ProcessHoverExit(UIWidget inWidget)
    {
        base.ProcessHoverExit(inWidget);
        if (inWidget.Get<Bubble>() is { } bubble)
            bubble.Highlight(false);
    }

    public override void OnItemPick2D(UIWidget inWidget)
    {
        base.OnItemPick2D(inWidget);
        Effects.Play(_BubbleSFX);
        // The child is already continuing the row. Another number would seem to be the name of the bubble.
        Speech.EndBefore(mItemVOs);
    }

    public void OnStarFishAnimationComplete(string inAnimation) => mHasBlown |= inAnimation == "Blow";

    /// <summary>Sends everything that the child has placed back into the water.</summary>
    public void OnDelete()
    {
        foreach (var gap in Placed().ToArray())
            FreeSlot(gap);
        _UiTankMain._DoneButton.pState = WidgetState.DISABLED;
    }

    /// <summary>
    /// After the question, the row is read out up to its first gap, so that the child can continue it. A sum is read out as a question
    /// anyway.
    /// </summary>
    public override void LoadPromptVO(List<DEZidaz.Content.Asset>? inParts, bool inIncludeBase)
    {
        base.LoadPromptVO(inParts, inIncludeBase);
        if (GetPromptVOs(inParts).Count > 0)
            return;
        mPromptVos.AddRange(
            mAnswersSequence
                .TakeWhile(item => item._DisplayType == AnswerSequence.DisplayType.DISPLAY)
                .Select(item => item._AudioClip)
                .OfType<SoundClip>()
        );
    }

    /// <summary>While bubbles are still on their way into the water, there is no right move: its bubble may be among them.</summary>
    public override (SceneObject What, SceneObject? Where)? FindMove(bool isRight) =>
        isRight && (mIsBlowing || Bubbles.Any(bubble => bubble.pIsBlown)) ? null : base.FindMove(isRight);

    /// <summary>Shows the next move. In a full row, marks what is wrong, as a check would, and shows how to pull it out.</summary>
    public override void PlayHint()
    {
        if (_GameUI.pState != WidgetState.INTERACTIVE || _HintManager == null)
            return;
        // Only once: a child that merely waits must not collect more mistakes.
        if (IsSequenceFilled() && Placed().Any(gap => mDestSlots[gap].Card.pSprite == _SquareStill))
            CheckAnswers();
        _HintManager.pCurrentStep = null;
        var wrong = Placed()
            .Where(gap => !IsItemAtCorrectSpot(gap, gap))
            .Select(gap => mDestSlots[gap].Card.Transform.Position)
            .FirstOrDefault();
        if (wrong != default)
            _HintManager.ShowDrag(wrong, wrong with { Y = Screen.Height * .6f }, _GameUI.Transform);
        else
            base.PlayHint();
        // The bubbles hold still only while a hand shows something.
        foreach (var bubble in Bubbles)
            bubble.PauseBubble(_HintManager.pCurrentStep != null);
    }

    public override void OnHintComplete(HintStep inHintStep) => GoOn();

    public override void OnHintInterrupt() => GoOn();

    /// <summary>Size of a slot in the row, in units.</summary>
    public float GetBubbleSize()
    {
        if (Array.Find(m_BubbleSizeRanges, range => range.IsInRange(mAnswersSequence.Count)) is { } found)
            return found.pSize;
        if (m_BubbleSizeRanges.Length == 0)
        {
            ZVDebug.LogError("Size Range Not Configured !");
            return SizeWithoutRange;
        }
        ZVDebug.LogWarning("Size Range Not Configured Correctly!");
        return m_BubbleSizeRanges[^1].pSize;
    }

    /// <summary>The bubbles have the scale of the slots, which are smaller in long rows.</summary>
    protected override float FindScale(float width, int count) =>
        GetBubbleSize() / ((RectTransform)_GameUI._TemplateWidget!.Transform).Rect.Width;

    protected override void LayThings()
    {
        if (mAnswersSequence.Select(item => item.pAsset).Concat(mDistractorAssets).Any(AnswerSequence.IsLongWord))
            MakeRoomForWords();
        var places = Math.Clamp(mDestSlots.Length, m_MinBubblesOnCastle, m_MaxBubblesOnCastle) + 1;
        _Castle.SizeDelta = new Vector2(
            Math.Min(RectOf(mDestSlots[0]).Rect.Width * places + m_CastlePillarWidth, WidestCastle),
            _Castle.SizeDelta.Y
        );
        mResetBubblesList.Clear();
        var order = mSrcSlots.ToArray();
        Mix(order);
        foreach (var slot in order)
            TakeBack(slot);
    }

    private static RectTransform RectOf(Slot slot) => (RectTransform)slot.Card.Transform;

    private void MakeRoomForWords()
    {
        var size = RectOf(mDestSlots[0]).SizeDelta;
        var place = RowRoom / mDestSlots.Length;
        var width = Math.Clamp(place - _GameUI._ItemSpacing, size.X, size.X * Growth);
        for (var i = 0; i < mDestSlots.Length; i++)
        {
            var card = RectOf(mDestSlots[i]);
            card.SizeDelta = size with { X = width };
            card.AnchoredPosition = card.AnchoredPosition with
            {
                X = (width + _GameUI._ItemSpacing) * (i - (mDestSlots.Length - 1) / 2f),
            };
        }
        foreach (var bubble in mSrcSlots)
            RectOf(bubble).SizeDelta *= Growth;
    }

    protected override void OnItemPlaced() => Effects.Play(_PlaceAnswerVO);

    // The bubble floats on from where it was dropped.
    protected override void LetGo(Slot thing) => Effects.Play(_PlaceAnswerVO);

    protected override void TakeBack(Slot thing)
    {
        thing.Card.pVisible = false;
        mResetBubblesList.Enqueue(thing);
        if (mIsBlowing)
            return;
        mIsBlowing = true;
        StartRoutine(BlowAnswerBubbles());
    }

    protected override void React(bool isCorrect)
    {
        if (isCorrect)
            _StarFish.SetState(StarFish.STAR_FISH_CHEER);
    }

    private void GoOn()
    {
        foreach (var bubble in Bubbles)
            bubble.PauseBubble(false);
    }

    /// <summary>Coroutine: the starfish blows until all waiting bubbles are in the water.</summary>
    private IEnumerator BlowAnswerBubbles()
    {
        while (mResetBubblesList.Count > 0)
        {
            mHasBlown = false;
            var latest = Clock.Game + LongestBreath;
            _StarFish.SetState(StarFish.STAR_FISH_BLOW_IN);
            yield return Wait.While(() => !mHasBlown && Clock.Game < latest);
            while (mResetBubblesList.TryDequeue(out var thing))
            {
                Effects.Play(_MoveBackBubblesSFX);
                var bubble = thing.Card.Get<Bubble>()!;
                bubble.pSeed = Chance.Range(0, int.MaxValue);
                bubble.InitBubble(_Water, _StarFish._Mouth.Position);
                thing.Card.pState = WidgetState.INTERACTIVE;
                yield return Wait.Seconds(BlowPause);
            }
        }
        mIsBlowing = false;
        _StarFish.SetState(StarFish.STAR_FISH_BREATH);
    }
}
