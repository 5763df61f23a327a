namespace ZVQMiniGames.Concentration;

using System.Collections;
using System.Globalization;

/// <summary>Memory: the child turns over two of eight cards at a time to find the pairs, and uncovers the picture below them.</summary>
public class GameManager : MiniGameManager
{
    public const int MAX_OPEN = 2;
    public const int Centre = 4;

    /// <summary>Seconds that two open cards stay visible: a matching pair, and a mismatch, which the child should memorize.</summary>
    private const float LookTime = .6f;
    private const float RememberTime = 1.3f;

    public UIMain _Board;

    /// <summary>Tiles that cover the picture, row by row.</summary>
    public SlotBehavior[] _SlotAnimationList;
    public RevealImage _RevealImage;

    /// <summary>Key in the child's record for the index of the next picture.</summary>
    public string _RevealIndexKey = "MemoryPicture";
    public int _QuestionsRequired = 4;

    /// <summary>Consecutive mismatches after which the partner of the next card turns over by itself.</summary>
    public int _WrongAttemptAutoMatch = 3;
    public SoundClip? _SndRollover;
    public SoundClip? _SndFlip;
    public SoundClip? _SndTileRemove;

    /// <summary>Squares of the face-up cards, in the order in which they were turned.</summary>
    private readonly List<int> mOpenSquares = [];

    /// <summary>Questions on the board; a pair ID is an index into this list.</summary>
    private List<Question> mQuestions = [];
    private int mRevealIndex;
    private int mRevealedSquares;
    private int mAutoMatchCounter;
    private bool mIntroPlaying = true;
    private bool mFoundMatch;

    /// <summary>Number of cards that are face up or turning.</summary>
    public int pNumOpen { get; set; }

    public bool pAllowClicks { get; private set; }

    /// <summary>Lets the space key skip the spoken introduction.</summary>
    protected override void Update()
    {
        base.Update();
        if (mIntroPlaying && ZVInput.GetKeyDown(KeyCode.Space))
            SoundChannel.StopPool(Speech.Pool);
    }

    public override void OnPairDataLoaded(PairData? inPairData, object? inUserData)
    {
        mRevealIndex = inPairData?.GetIntValue(_RevealIndexKey, 0) ?? 0;
        base.OnPairDataLoaded(inPairData, inUserData);
    }

    /// <summary>Deals the cards at once, so that the board is visible during the introduction.</summary>
    public override void OnContentLoaded(UserQuestionResponse inQuestionResponse)
    {
        base.OnContentLoaded(inQuestionResponse);
        SetupQuestions();
    }

    public override void OnPromptDone(bool inCompleted)
    {
        base.OnPromptDone(inCompleted);
        mIntroPlaying = false;
    }

    public override void SetupQuestions()
    {
        base.SetupQuestions();
        _ContentManager.GetQuestions(OnQuestionsLoaded, _QuestionsRequired);
    }

    public void ItemBehaviorClicked(BaseBehavior card)
    {
        ResetIdle();
        Effects.Play(_SndFlip);
        if (mAutoMatchCounter == _WrongAttemptAutoMatch && pNumOpen == 1)
            pAllowClicks = false;
    }

    public void OnItemReveal(int square)
    {
        mOpenSquares.Add(square);
        mQuestions[_Board.pCards[square]!.mPairID].StartAttempt();
        StartRoutine(CompareItems(square));
    }

    public void OnItemHide(int square)
    {
        pNumOpen--;
        mOpenSquares.Remove(square);
        if (mFoundMatch)
            StartRoutine(_Board.pCards[square]!.ExitScreen());
    }

    /// <summary>Removes the tile on a square. After the last one the whole picture is shown.</summary>
    public void RevealSquare(int square)
    {
        _SlotAnimationList[square].Play();
        Effects.Play(_SndTileRemove);
        if (++mRevealedSquares == _SlotAnimationList.Length)
            StartRoutine(ShowPicture());
    }

    /// <summary>All questions on the board are open at once.</summary>
    protected override IEnumerable<Question?> pAskedTogether => mQuestions;

    public override int GetScore() => mRevealedSquares;

    /// <summary>Finds a closed card to tap: with one card open its partner, or any other for a wrong move.</summary>
    public override (SceneObject What, SceneObject? Where)? FindMove(bool isRight)
    {
        if (!pAllowClicks || pNumOpen == MAX_OPEN)
            return null;
        BaseBehavior[] closed = [.. _Board.pCards.OfType<BaseBehavior>().Where(card => card.pCanBeTurned)];
        var open = Array.Find(_Board.pCards, card => card != null && !card.pCanBeTurned && !card.pIsLeaving);
        return
            (
                Array.Find(closed, card => open == null || card.mPairID == open.mPairID == isRight)
                ?? closed.FirstOrDefault()
            )
                is { } found
            ? (found.Owner, null)
            : null;
    }

    /// <summary>Points at both cards of a pair, or at the partner of the open card.</summary>
    public override void PlayHint()
    {
        if (FindMove(true) is not { } move)
            return;
        if (pNumOpen > 0)
            PointAt(OnScreen(move.What));
        else
            _HintManager!.ShowTaps(
                OnScreen(move.What),
                OnScreen(FindDuckWithSamePair(move.What.Get<BaseBehavior>()!).Owner),
                _UIGameHUD!.Transform
            );
    }

    private BaseBehavior FindDuckWithSamePair(BaseBehavior card) =>
        Array.Find(_Board.pCards, other => other != null && other != card && other.mPairID == card.mPairID)!;

    private void OnQuestionsLoaded(List<Question> questions)
    {
        if (questions.Count < _QuestionsRequired)
        {
            // Too few questions are left for another board.
            _ContentManager.OnRoundComplete();
            return;
        }
        ResetBoard();
        mQuestions = questions;
        var contents = questions
            .SelectMany(
                (question, pair) => new ContentIdPair[] { new(question, pair), new(question.Answers![0], pair) }
            )
            .ToArray();
        Utilities.Shuffle(contents);
        _Board.SetUpItems(this, contents);
        StartRoutine(Begin());
    }

    private void ResetBoard()
    {
        mRevealedSquares = 0;
        mAutoMatchCounter = 0;
        pNumOpen = 0;
        pAllowClicks = false;
        mFoundMatch = false;
        mOpenSquares.Clear();
        foreach (var tile in _SlotAnimationList)
            tile.Reset();
        _RevealImage.SetRevealImage(mRevealIndex);
    }

    /// <summary>Coroutine: uncovers the center and starts the child's turn.</summary>
    private IEnumerator Begin()
    {
        yield return Wait.Seconds(LookTime);
        yield return Wait.While(() => mIntroPlaying);
        RevealSquare(Centre);
        pAllowClicks = true;
        StartIdle();
        EnableHint(true);
        ShowNewcomer();
    }

    /// <summary>Says what a newly opened card shows, then compares it if it is the second one.</summary>
    private IEnumerator CompareItems(int square)
    {
        yield return Speech.Say(_Board.pCards[square]!.pContent.GetName());
        // Another card was opened in the meantime; its own coroutine goes on from there.
        if (mOpenSquares.LastOrDefault(-1) != square)
            yield break;
        if (mOpenSquares.Count == MAX_OPEN)
        {
            Compare(_Board.pCards[mOpenSquares[0]]!, _Board.pCards[square]!);
            yield return Wait.Seconds(mFoundMatch ? LookTime : RememberTime);
            FlipBack();
        }
        else if (!pAllowClicks)
        {
            pAllowClicks = mIsPlacing = true;
            FindDuckWithSamePair(_Board.pCards[square]!).OnClick();
            mAutoMatchCounter = 0;
        }
    }

    private void FlipBack()
    {
        foreach (var open in mOpenSquares)
            _Board.pCards[open]!.HideItem();
        ResetIdle();
    }

    private void Compare(BaseBehavior one, BaseBehavior other)
    {
        mFoundMatch = one.mPairID == other.mPairID;
        mAutoMatchCounter = mFoundMatch ? 0 : mAutoMatchCounter + 1;
        (mFoundMatch ? _CorrectSFX : _WrongSFX).Play(null);
        if (!mFoundMatch)
        {
            Speech.Say(_WrongVO.GetNextClip());
            return;
        }
        // What is read or counted has been silent so far.
        Speech.Say([.. other.pContent.GetResults(), FindPraise()]);
        one.ShowMatch();
        other.ShowMatch();
        var question = mQuestions[one.mPairID];
        SetAnswer(question, question.Answers![0].Id, null, true);
        // After the last pair, the child only watches.
        if (Array.Exists(_Board.pCards, card => card != null && card.pCanBeTurned))
            return;
        EnableUiWidgets(false);
        LockAtTheEnd();
    }

    private IEnumerator ShowPicture()
    {
        pAllowClicks = false;
        StopIdle();
        EnableHint(false);
        var rhyme = _RevealImage.GetRhyme();
        mRevealIndex = _RevealImage.GetNextIndex();
        mPairData?.SetValueAndSave(_RevealIndexKey, mRevealIndex.ToString(CultureInfo.InvariantCulture));
        yield return Wait.While(() => Speech.pIsSpeaking);
        yield return Watch(Recite(rhyme));
        mIsAdmired = true;
        SetupQuestions();
    }

    private static IEnumerator Recite(SoundClip[] rhyme)
    {
        yield return Speech.Say(rhyme);
        yield return Wait.Seconds(1);
    }
}
