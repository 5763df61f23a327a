namespace ZVQMiniGames.Sequence.BoardGame;

using System.Collections;
using DEZidaz.Tween;

/// <summary>A frog hops across the pond. Where a leaf is bare, the child puts on it what belongs there.</summary>
public class GameManager : Sequence.GameManager
{
    private const string Draggable = "Draggable";
    private const float SlipTime = .6f;

    public UI _Screen;

    /// <summary>Ponds for short and long rows, and where their addresses begin.</summary>
    public BoardMap[] m_BoardsMap;
    public string m_BoardBundlePath = "RS_DATA/Board";
    public SceneObject m_BoardContainer;
    public PlayerToken m_Token;
    public Dice m_Dice;

    /// <summary>Where the answers wait, and what each is a copy of.</summary>
    public UIMenu m_AnswerArea;
    public float m_AnswerSpace = 175;

    /// <summary>All that is said on the way, and what is done with it: "FirstRoll", "RollDiceAgain", "WhatNextVO", "CompletedQuestion" and the answers' own.</summary>
    public AudioSequencerWithAction m_AudioSequencerWithAction;

    /// <summary>The help grows with the mistakes.</summary>
    public QAData m_QAData;

    private readonly List<Slot> mAnswerTiles = [];
    private bool mIsRolled;
    private Board? mBoard;
    private string mBoardName = "";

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
        var name = (Array.Find(m_BoardsMap, board => board.Fits(mAnswersSequence.Count)) ?? m_BoardsMap[^1]).m_BoardName;
        if (name == mBoardName) Begin();
        else SetupBoard(name);
    }

    public void SetupBoard(string boardName)
    {
        mBoardName = boardName;
        ObjectTemplateLoader.Load(m_BoardBundlePath + boardName, OnBoardLoaded, true);
    }

    public void OnBoardLoaded(SceneObject? inObject, object? inUserData)
    {
        // The child may have left meanwhile.
        if (this == null || inObject == null) return;
        if (mBoard != null) Destroy(mBoard.Owner);
        inObject.SetParent(m_BoardContainer, false);
        mBoard = inObject.Get<Board>()!;
        Begin();
    }

    /// <summary>Touched, it says what it is.</summary>
    public override void OnItemPick2D(UIWidget inWidget)
    {
        if (inWidget.pData is AnswerSequence item) SayName(item._AudioClip);
    }

    /// <summary>The dice was tapped.</summary>
    public void OnDice() => mIsRolled = true;

    public override void OnItemDrop2D(UIWidget? inWidget, UIWidget? inTarget, Vector3 inPreviousPosition)
    {
        if (mAnswerTiles.Find(tile => tile.Card == inWidget) is not { } answer) return;
        if (mBoard == null) return;
        var leaf = mBoard.pLeaves[pCurrentTileToReach].Card;
        var isThere = Vector3.Distance(answer.Card.pPosition, leaf.pPosition) < ((RectTransform)leaf.Transform).Rect.Width;
        if (State != ControlState.PlaceAnswer || !isThere)
        {
            GlideHome(answer);
            return;
        }
        SetAnswer(mQuestion, (answer.Card.pData as AnswerSequence)?._AnswerID, null, true);
        if (ReferenceEquals(answer.Card.pData, mAnswersSequence[pCurrentTileToReach])) Place(answer);
        else StartRoutine(Refuse(answer, leaf));
    }

    public override void PlayHint()
    {
        if (State == ControlState.DiceRoll) PointAt("DiceRoll", "HandPostion", m_Dice.m_Body.Transform.Position);
        if (State != ControlState.PlaceAnswer || _HintManager == null || FindAnswer(true) is not { } answer || _HintManager.FindStep("PlaceAnswer_Help") is not { } step) return;
        step.SetSubStep("AnswerTilePos", null, answer.Card.Transform.Position, mBoard!.pLeaves[pCurrentTileToReach].Card.Transform.Position);
        _HintManager.Play(step, _Screen.Transform);
    }

    /// <summary>A hand shows the way before the child has to wait for it.</summary>
    public void HintSoon()
    {
        if (_HintManager != null) _HintManager.HintSoon();
    }

    /// <summary>The right one finds its place by itself.</summary>
    public void ShowCorrectAnswer()
    {
        if (State == ControlState.PlaceAnswer && FindAnswer(true) is { } right) Place(right);
    }

    public override int GetScore() => mScore = 1;

    /// <summary>What could be tapped, or moved to where.</summary>
    internal (SceneObject What, SceneObject? Where)? FindMove(bool isRight) => State switch
    {
        ControlState.DiceRoll => (m_Dice.m_Body.Owner, null),
        ControlState.PlaceAnswer => (FindAnswer(isRight) ?? FindAnswer(true)) is { } answer ? (answer.Card.Owner, mBoard!.pLeaves[pCurrentTileToReach].Card.Owner) : null,
        _ => null,
    };

    private void Begin()
    {
        mBoard!.Lay(mAnswersSequence);
        m_Token.ResetToStart(mBoard.pStart);
        LayAnswers();
        StartIdle();
        StartRoutine(CrossThePond(mQuestion!));
    }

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
            if (leaf < pCurrentTileToReach) yield return Say("RollDiceAgain");
            else if (mAnswersSequence[leaf]._DisplayType == AnswerSequence.DisplayType.HIDE) yield return AskFor(leaf);
        }
        _CorrectSFX.Play(null);
        yield return Speech.End(_CorrectVO.Play(null) as SoundChannel);
        yield return Say("CompletedQuestion");
        for (var i = 0; i < mAnswersSequence.Count; i++)
        {
            mBoard!.Uncover(i, mAnswersSequence[i], isGold: true);
            if (mItemVOs[i] == null) yield return Wait.Seconds(.2f);
            else yield return Speech.Say(mItemVOs[i]);
        }
        DisplayNextQuestion();
    }

    private IEnumerator RollDice(int distance)
    {
        (State, mIsRolled) = (ControlState.DiceRoll, false);
        m_Dice.SetActive(true);
        if (m_Token.pCurrentWaypointIndex < 0) Say("FirstRoll");
        EnableHint(true);
        yield return Wait.Until(() => mIsRolled);
        State = ControlState.None;
        yield return m_Dice.Roll(distance);
    }

    private IEnumerator HopTo(int leaf)
    {
        yield return m_Token.MoveTo(leaf, mBoard!.SeatOn(leaf));
        if (mAnswersSequence[leaf]._DisplayType == AnswerSequence.DisplayType.HIDE) yield break;
        mBoard!.Uncover(leaf, mAnswersSequence[leaf]);
        yield return Speech.Say(mItemVOs[leaf]);
    }

    private IEnumerator AskFor(int leaf)
    {
        State = ControlState.PlaceAnswer;
        m_QAData.Clear();
        foreach (var tile in mAnswerTiles) tile.Card.pState = WidgetState.INTERACTIVE;
        Say("WhatNextVO");
        EnableHint(true);
        yield return Wait.Until(() => State == ControlState.None);
        mAnswersSequence[leaf]._DisplayType = AnswerSequence.DisplayType.DISPLAY;
        yield return Speech.Say(mItemVOs[leaf]);
    }

    // It may be waited for, and never holds the game up.
    private Wait Say(string name)
    {
        m_AudioSequencerWithAction.Play(name);
        return Speech.End(Array.Find(m_AudioSequencerWithAction.m_AudioClips, entry => entry.m_AudioName == name)?.m_AudioSequencer.pSoundChannel as SoundChannel);
    }

    private void LayAnswers()
    {
        m_AnswerArea.ClearChildren();
        mAnswerTiles.Clear();
        var items = mAnswersSequence.Where(item => item._DisplayType == AnswerSequence.DisplayType.HIDE).Concat(mDistractorAssets.Select((asset, i) => new AnswerSequence { pAsset = asset, _AnswerID = mDistractorIDs[i], _AudioClip = mDistractorVOs[i] })).ToArray();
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
        Say(m_QAData.pCorrectAnswerVO);
        answer.Card.pVisible = false;
        mBoard!.Uncover(pCurrentTileToReach, mAnswersSequence[pCurrentTileToReach]);
        State = ControlState.None;
    }

    // It slips off the leaf.
    private IEnumerator Refuse(Slot answer, UIWidget leaf)
    {
        _WrongSFX.Play(null);
        answer.Card.pState = WidgetState.NOT_INTERACTIVE;
        answer.Card.pPosition = leaf.pPosition;
        Tween.RotateLocalTo(answer.Card.Owner, Vector3.Zero, new Vector3(0, 0, 14), new TweenParam(.14f, 4, true, EaseType.EaseInOutQuad));
        m_Token.Shake();
        yield return Wait.Seconds(SlipTime);
        answer.Card.Transform.LocalRotation = Quaternion.Identity;
        answer.Card.pState = WidgetState.INTERACTIVE;
        GlideHome(answer);
        if (State == ControlState.None) yield break;
        Say(m_QAData.NextWrongAnswerVO());
    }

    private static void GlideHome(Slot answer) =>
        Tween.MoveLocalTo(answer.Card.Owner, answer.Card.pLocalPosition, answer.Home, new TweenParam(.3f, EaseType.EaseOutQuad));
}
