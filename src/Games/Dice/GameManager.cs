namespace ZVQMiniGames.Sequence.BoardGame;

using System.Collections;
using DEZidaz.Tween;

/// <summary>A frog hops across the pond. Where a leaf is bare, the child puts on it what belongs there.</summary>
public class GameManager : Sequence.GameManager
{
    private const string Draggable = "Draggable";
    private const int MostWrong = 3;

    public UI _Screen;
    public Board m_Board;
    public PlayerToken m_Token;
    public Dice m_Dice;

    /// <summary>Where the answers wait, and what each is a copy of.</summary>
    public UIMenu m_AnswerArea;
    public float m_AnswerSpace = 175;

    /// <summary>"Tap the dice", said for the first roll, and what a bare leaf asks for.</summary>
    public SoundClip? m_RollVO, m_PlaceVO;

    private readonly List<Slot> mAnswerTiles = [];
    private bool mIsRolled;
    private int mWrongAttemptCount;

    public ControlState State { get; private set; }

    /// <summary>The bare leaf on which the frog stands, or which it heads for.</summary>
    public int pCurrentTileToReach { get; private set; }

    public override void OnTutorialComplete()
    {
        base.OnTutorialComplete();
        DisplayNextQuestion();
    }

    public override void StartNextRound() => DisplayNextQuestion();

    public override void OnQuestionLoaded(Question? inQuestion)
    {
        if (inQuestion == null) return;
        mQuestion = inQuestion;
        inQuestion.StartAttempt();
        ReadQuestion(inQuestion);
        m_Board.Lay(mAnswersSequence);
        m_Token.ResetToStart(m_Board.pStart);
        LayAnswers();
        StartIdle();
        StartRoutine(CrossThePond(inQuestion));
    }

    /// <summary>The dice was tapped.</summary>
    public void OnDice() => mIsRolled = true;

    public override void OnItemDrop2D(UIWidget? inWidget, UIWidget? inTarget, Vector3 inPreviousPosition)
    {
        if (mAnswerTiles.Find(tile => tile.Card == inWidget) is not { } answer) return;
        var leaf = m_Board.pLeaves[pCurrentTileToReach].Card;
        var isThere = Vector3.Distance(answer.Card.pPosition, leaf.pPosition) < ((RectTransform)leaf.Transform).Rect.Width;
        if (State != ControlState.PlaceAnswer || !isThere)
        {
            GlideHome(answer);
            return;
        }
        if (ReferenceEquals(answer.Card.pData, mAnswersSequence[pCurrentTileToReach])) Place(answer);
        else Refuse(answer);
    }

    public override void PlayHint()
    {
        if (State == ControlState.DiceRoll) PointAt("DiceRoll", "HandPostion", m_Dice.m_Body.Transform.Position);
        if (State != ControlState.PlaceAnswer || _HintManager == null || FindAnswer(true) is not { } answer || _HintManager.FindStep("PlaceAnswer_Help") is not { } step) return;
        step.SetSubStep("AnswerTilePos", null, answer.Card.Transform.Position, m_Board.pLeaves[pCurrentTileToReach].Card.Transform.Position);
        _HintManager.Play(step, _Screen.Transform);
    }

    public override int GetScore() => mScore = 1;

    /// <summary>What could be tapped, or moved to where.</summary>
    internal (SceneObject What, SceneObject? Where)? FindMove(bool isRight) => State switch
    {
        ControlState.DiceRoll => (m_Dice.m_Body.Owner, null),
        ControlState.PlaceAnswer => (FindAnswer(isRight) ?? FindAnswer(true)) is { } answer ? (answer.Card.Owner, m_Board.pLeaves[pCurrentTileToReach].Card.Owner) : null,
        _ => null,
    };

    private IEnumerator CrossThePond(Question question)
    {
        LoadPromptVO(question.Parts, true);
        yield return Speech.Say([.. mPromptVos]);
        for (var leaf = -1; leaf < mAnswersSequence.Count - 1;)
        {
            pCurrentTileToReach = mAnswersSequence.FindIndex(leaf + 1, item => item._DisplayType == AnswerSequence.DisplayType.HIDE);
            if (pCurrentTileToReach < 0) pCurrentTileToReach = mAnswersSequence.Count - 1;
            yield return RollDice(pCurrentTileToReach - leaf);
            for (var steps = m_Dice.pDiceCount; steps > 0; steps--) yield return HopTo(++leaf);
            if (mAnswersSequence[leaf]._DisplayType == AnswerSequence.DisplayType.HIDE) yield return AskFor(leaf);
        }
        _CorrectSFX.Play(null);
        yield return Speech.End(_CorrectVO.Play(null) as SoundChannel);
        for (var i = 0; i < mAnswersSequence.Count; i++)
        {
            m_Board.Uncover(i, mAnswersSequence[i], isGold: true);
            if (mItemVOs[i] == null) yield return Wait.Seconds(.2f);
            else yield return Speech.Say(mItemVOs[i]);
        }
        DisplayNextQuestion();
    }

    private IEnumerator RollDice(int distance)
    {
        (State, mIsRolled) = (ControlState.DiceRoll, false);
        m_Dice.SetActive(true);
        if (m_Token.pCurrentWaypointIndex < 0) Speech.Say(m_RollVO);
        EnableHint(true);
        yield return Wait.Until(() => mIsRolled);
        State = ControlState.None;
        yield return m_Dice.Roll(distance);
    }

    private IEnumerator HopTo(int leaf)
    {
        yield return m_Token.MoveTo(leaf, m_Board.pLeaves[leaf].Card.pPosition + new Vector3(0, 78, 0));
        if (mAnswersSequence[leaf]._DisplayType == AnswerSequence.DisplayType.HIDE) yield break;
        m_Board.Uncover(leaf, mAnswersSequence[leaf]);
        yield return Speech.Say(mItemVOs[leaf]);
    }

    private IEnumerator AskFor(int leaf)
    {
        (State, mWrongAttemptCount) = (ControlState.PlaceAnswer, 0);
        foreach (var tile in mAnswerTiles) tile.Card.pState = WidgetState.INTERACTIVE;
        Speech.Say(m_PlaceVO);
        EnableHint(true);
        yield return Wait.Until(() => State == ControlState.None);
        mAnswersSequence[leaf]._DisplayType = AnswerSequence.DisplayType.DISPLAY;
        yield return Speech.Say(mItemVOs[leaf]);
    }

    private void LayAnswers()
    {
        m_AnswerArea.ClearChildren();
        mAnswerTiles.Clear();
        var items = mAnswersSequence.Where(item => item._DisplayType == AnswerSequence.DisplayType.HIDE).Concat(mDistractorAssets.Select(asset => new AnswerSequence { pAsset = asset })).ToArray();
        Utilities.Shuffle(items);
        for (var i = 0; i < items.Length; i++)
        {
            var card = m_AnswerArea.AddWidget($"Answer{i}");
            (card.pData, card.Owner.Tag) = (items[i], Draggable);
            card.pLocalPosition = new Vector3((i - (items.Length - 1) / 2f) * m_AnswerSpace, 0, 0);
            var tile = new Slot(card, (UIWidget)card.FindWidget("ChildWidget")!) { Home = card.pLocalPosition };
            tile.Show(items[i].pAsset);
            mAnswerTiles.Add(tile);
        }
    }

    private Slot? FindAnswer(bool isRight) => mAnswerTiles.Find(tile => tile.Card.pVisible && ReferenceEquals(tile.Card.pData, mAnswersSequence[pCurrentTileToReach]) == isRight);

    private void Place(Slot answer)
    {
        SetAnswer(mQuestion, mAnswersSequence[pCurrentTileToReach]._AnswerID, null, true);
        _CorrectSFX.Play(null);
        answer.Card.pVisible = false;
        m_Board.Uncover(pCurrentTileToReach, mAnswersSequence[pCurrentTileToReach]);
        State = ControlState.None;
    }

    // After the third mistake the right one finds its way by itself.
    private void Refuse(Slot answer)
    {
        _WrongSFX.Play(null);
        GlideHome(answer);
        if (++mWrongAttemptCount >= MostWrong && FindAnswer(true) is { } right)
        {
            Place(right);
            return;
        }
        _WrongVO.Play(null);
        if (mWrongAttemptCount == MostWrong - 1 && _HintManager != null) _HintManager.HintSoon();
    }

    private static void GlideHome(Slot answer) =>
        Tween.MoveLocalTo(answer.Card.Owner, answer.Card.pLocalPosition, answer.Home, new TweenParam(.3f, EaseType.EaseOutQuad));
}
