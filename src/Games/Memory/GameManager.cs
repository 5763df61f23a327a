namespace ZVQMiniGames.Concentration;

using System.Collections;
using System.Globalization;
using DEZidaz.Tween;

/// <summary>Eight cards lie face down on a picture; two at a time are turned over, and pairs uncover what is below them.</summary>
public class GameManager : MiniGameManager
{
    public const int Centre = 4;
    private const int MAX_OPEN = 2;

    public UIMain _Board;
    public RevealImage _RevealImage;

    /// <summary>Where the child's record keeps which picture comes next.</summary>
    public string _RevealIndexKey = "MemoryPicture";
    public int _QuestionsRequired = 4;

    /// <summary>Mistakes in a row after which the next card finds its partner by itself.</summary>
    public int _WrongAttemptAutoMatch = 3;
    public SoundClip? _SndFlip, _SndTileRemove;

    private readonly List<BaseBehavior> mOpenSquares = [];
    private List<Question> mQuestions = [];
    private int mRevealIndex, mRevealedSquares, mAutoMatchCounter;
    private bool mAllowClicks;

    public override void OnPairDataLoaded(PairData? inPairData, object? inUserData)
    {
        mRevealIndex = inPairData?.GetIntValue(_RevealIndexKey, 0) ?? 0;
        base.OnPairDataLoaded(inPairData, inUserData);
    }

    public override void OnTutorialComplete()
    {
        base.OnTutorialComplete();
        SetupQuestions();
    }

    public override void SetupQuestions()
    {
        base.SetupQuestions();
        _ContentManager.GetQuestions(OnQuestionsLoaded, _QuestionsRequired);
    }

    public void ItemBehaviorClicked(BaseBehavior card)
    {
        ResetIdle();
        if (mAllowClicks && !card.pIsOpen && mOpenSquares.Count < MAX_OPEN) StartRoutine(Open(card));
    }

    /// <summary>Help is for all that lies on the board.</summary>
    public override void OnHelp()
    {
        foreach (var question in mQuestions) _ContentManager.SetHelpUsed(question);
        base.OnHelp();
    }

    public override void OnSpeakerClick()
    {
        foreach (var question in mQuestions) _ContentManager.SetInterventionUsed(question);
        base.OnSpeakerClick();
    }

    public override int GetScore() => mRevealedSquares;

    /// <summary>A card that could be turned now: the partner of the open one, or another.</summary>
    public override (SceneObject What, SceneObject? Where)? FindMove(bool isRight) => FindCard(isRight) is { } card ? (card.Owner, null) : null;

    private BaseBehavior? FindCard(bool isRight)
    {
        if (!mAllowClicks || mOpenSquares.Count == MAX_OPEN) return null;
        BaseBehavior[] closed = [.. _Board.pCards.Where(card => !card.pIsOpen && card.Get<UIWidget>()!.pVisible)];
        return Array.Find(closed, card => mOpenSquares.Count == 0 || card.pPairID == mOpenSquares[0].pPairID == isRight) ?? closed.FirstOrDefault();
    }

    private void OnQuestionsLoaded(List<Question> questions)
    {
        // The last round of the game ends here.
        if (questions.Count < _QuestionsRequired) return;
        mQuestions = questions;
        foreach (var question in questions) question.StartAttempt();
        var contents = questions.SelectMany((question, id) => new (Base, int)[] { (question, id), (question.Answers![0], id) }).ToArray();
        Utilities.Shuffle(contents);
        (mRevealedSquares, mAutoMatchCounter, mAllowClicks) = (0, 0, false);
        mOpenSquares.Clear();
        _RevealImage.SetRevealImage(mRevealIndex);
        _Board.Deal(contents);
        StartRoutine(Begin());
    }

    private IEnumerator Begin()
    {
        yield return Wait.Seconds(.5f);
        yield return RevealSquare(_Board.pTiles[Centre]);
        mAllowClicks = true;
        StartIdle();
        EnableHint(true);
    }

    private IEnumerator Open(BaseBehavior card)
    {
        mOpenSquares.Add(card);
        Effects.Play(_SndFlip);
        yield return card.Flip(true);
        var isHelped = mAutoMatchCounter >= _WrongAttemptAutoMatch && mOpenSquares.Count == 1;
        if (isHelped) mAllowClicks = false;
        yield return Speech.Say(card.pVO);
        if (isHelped)
        {
            (mAllowClicks, mAutoMatchCounter) = (true, 0);
            if (FindCard(true) is { } partner) StartRoutine(Open(partner));
        }
        else if (mOpenSquares.Count == MAX_OPEN && mOpenSquares[1] == card)
        {
            yield return CompareItems(mOpenSquares[0], card);
        }
    }

    private IEnumerator CompareItems(BaseBehavior one, BaseBehavior other)
    {
        if (one.pPairID != other.pPairID)
        {
            mAutoMatchCounter++;
            _WrongSFX.Play(null);
            yield return Wait.Seconds(.6f);
            StartRoutine(one.Flip(false));
            yield return other.Flip(false);
            mOpenSquares.Clear();
            yield break;
        }
        mAutoMatchCounter = 0;
        var question = mQuestions[one.pPairID];
        SetAnswer(question, question.Answers![0].Id, null, true);
        _CorrectSFX.Play(null);
        _CorrectVO.Play(null);
        var (first, second) = (_Board.TileOf(one), _Board.TileOf(other));
        StartRoutine(one.ExitScreen());
        yield return other.ExitScreen();
        yield return RevealSquare(first);
        yield return RevealSquare(second);
        mOpenSquares.Clear();
        if (mRevealedSquares == _Board.pTiles.Length) yield return ShowPicture();
    }

    private IEnumerator RevealSquare(UIWidget tile)
    {
        mRevealedSquares++;
        Effects.Play(_SndTileRemove);
        Tween.ScaleTo(tile.Owner, Vector2.One, new Vector2(.05f), new TweenParam(.25f, EaseType.EaseInBack));
        yield return Wait.Seconds(.25f);
        tile.pVisible = false;
    }

    private IEnumerator ShowPicture()
    {
        mAllowClicks = false;
        StopIdle();
        EnableHint(false);
        var rhyme = _RevealImage.GetRhyme();
        mRevealIndex = _RevealImage.GetNextIndex();
        mPairData?.SetValueAndSave(_RevealIndexKey, mRevealIndex.ToString(CultureInfo.InvariantCulture));
        while (Speech.pIsSpeaking) yield return null;
        yield return Speech.Say(rhyme);
        yield return Wait.Seconds(1);
        SetupQuestions();
    }
}
