namespace ZVQMiniGames.Sequence.BoardGame;

using System.Collections;

/// <summary>
/// Manager of the dice game: the child rolls a dice to move a frog across a pond, and puts the missing cards on empty leaves.
/// </summary>
public partial class GameManager : Sequence.GameManager
{
    public UI _Screen;

    /// <summary>Boards for short and long rows.</summary>
    public BoardMap[] m_BoardsMap;

    /// <summary>Beginning of the boards' addresses.</summary>
    public string m_BoardBundlePath = "RS_DATA/Board";
    public SceneObject m_BoardContainer;
    public PlayerToken m_Token;
    public Dice m_Dice;

    /// <summary>
    /// Voice lines, and the actions that follow them: "FirstRoll", "RollDiceAgain", "WhatNextVO", "CompletedQuestion" and the replies to
    /// answers.
    /// </summary>
    public AudioSequencerWithAction m_AudioSequencerWithAction;

    /// <summary>Color of words that the child has placed.</summary>
    public Color m_QuestionContentColor;

    /// <summary>Color of words that were there from the start.</summary>
    public Color m_DefaultBoardTileContentColor;

    /// <summary>Color of a wrong answer.</summary>
    public Color m_WrongTileContentColor;

    /// <summary>Replies to answers; each further mistake brings more help.</summary>
    public QAData m_QAData;

    private readonly Queue<int> mHiddenTileIndices = new();
    private int mFinalTileToReach = -1;
    private Board? mBoard;
    private string mBoardName = "";

    /// <summary>True until the question has been asked, after which the dice appears.</summary>
    private bool mShowDiceAfterQuestionVO;

    public ControlState State { get; set; }

    /// <summary>Index of the empty leaf on which the frog stands, or for which it is heading.</summary>
    public int pCurrentTileToReach { get; private set; } = -1;

    protected override void OnCreate()
    {
        base.OnCreate();
        m_Token.OnTileReached += OnTokenReachToTile;
        m_Token.OnDestinationReached += OnTokenReachToDestination;
    }

    /// <summary>The tutorial plays during the first turn instead: see <see cref="OnDiceShown"/>.</summary>
    public override void PlayTutorial() => DisplayNextQuestion();

    public override void OnTutorialComplete() => EnableHint(true);

    public override void StartNextRound() => DisplayNextQuestion();

    public override void OnQuestionLoaded(Question? inQuestion)
    {
        if (inQuestion == null)
            return;
        mQuestion = inQuestion;
        ReadQuestion(inQuestion);
        var name = (Array.Find(m_BoardsMap, board => board.Fits(mAnswersSequence.Count)) ?? m_BoardsMap[^1]).pBoardName;
        if (name == mBoardName)
            LoadQuestion();
        else
            SetupBoard(name);
    }

    public void SetupBoard(string boardName)
    {
        mBoardName = boardName;
        ObjectTemplateLoader.Load(m_BoardBundlePath + boardName, OnBoardLoaded, true);
    }

    public void OnBoardLoaded(SceneObject? inObject, object? inUserData)
    {
        // The child may have left while the board was loading.
        if (this == null || inObject == null)
            return;
        if (mBoard != null)
            Destroy(mBoard.Owner);
        inObject.SetParent(m_BoardContainer, false);
        mBoard = inObject.Get<Board>()!;
        LoadQuestion();
    }

    public void LoadQuestion()
    {
        if (mQuestion == null || mBoard == null)
            return;
        State = ControlState.None;
        mShowDiceAfterQuestionVO = true;
        mFinalTileToReach = mAnswersSequence.Count - 1;
        mBoard.Lay(mAnswersSequence);
        for (var i = 0; i < mAnswersSequence.Count; i++)
            mBoard.GetBoardTileContent(i).SetColor(IsGap(i) ? m_QuestionContentColor : m_DefaultBoardTileContentColor);
        m_Token.ConfigureTween(mBoard.pWaypoints);
        mQuestion.StartAttempt();
        mHiddenTileIndices.Clear();
        for (var i = 0; i < mAnswersSequence.Count; i++)
            if (IsGap(i))
                mHiddenTileIndices.Enqueue(i);
        InitialSlotSetUp();
        SetNextTileToReach();
        StartIdle();
        PlayPromptVO(mQuestion);
    }

    /// <summary>
    /// A question that is cut off doesn't come back in the next pause, as other games ask it. That is when the frog hops, and each step has
    /// its own voice-over.
    /// </summary>
    public override void OnPromptDone(bool inCompleted)
    {
        base.OnPromptDone(true);
        if (!mShowDiceAfterQuestionVO)
            return;
        mShowDiceAfterQuestionVO = false;
        m_Dice.ShowDiceOnCentre();
    }

    public void SetNextTileToReach() =>
        pCurrentTileToReach = mHiddenTileIndices.TryDequeue(out var next) ? next : mFinalTileToReach;

    /// <summary>Called when the dice appears. The first time, this starts the tutorial, whose steps follow what the child does.</summary>
    public void OnDiceShown()
    {
        EnableHint(true);
        if (_TutorialManager != null && _TutorialManager.pIsReady && _TutorialManager.pIsTutorialPaused)
            _TutorialManager.PlayTutorial();
        else if (m_Token.pCurrentWaypointIndex == 0)
            Say("FirstRoll");
    }

    public void OnDiceRolled()
    {
        State = ControlState.None;
        ResetIdle();
        TellTutorial("DiceRolled");
    }

    /// <summary>
    /// Called on each leaf. On the way to a gap, items are read out before the frog hops on. After the last gap it doesn't stop, as the
    /// whole row will be read out.
    /// </summary>
    public void OnTokenReachToTile(int tileIndex)
    {
        if (IsGap(tileIndex))
            return;
        if (IsGap(pCurrentTileToReach))
            StartRoutine(ReadTile(tileIndex));
        else
            mBoard!.Uncover(tileIndex);
    }

    public void OnTokenReachToDestination(int tileIndex)
    {
        mBoard!.GetBoardTileContent(tileIndex).Interactable(IsGap(tileIndex));
        if (IsGap(tileIndex))
            AskForAnswer();
        else
            StartRoutine(tileIndex == mFinalTileToReach ? Celebrate() : RollAgain());
    }

    public override (SceneObject What, SceneObject? Where)? FindMove(bool isRight) =>
        State switch
        {
            ControlState.DiceRoll => (m_Dice.m_Body.Owner, null),
            ControlState.PlaceAnswer => (FindAnswer(isRight) ?? FindAnswer(true)) is { } answer
                ? (answer.Owner, mBoard!.GetBoardTileContent(pCurrentTileToReach).Owner)
                : null,
            _ => null,
        };

    protected override SoundClip? pNextStep =>
        State == ControlState.DiceRoll ? FindVoice("FirstRoll")?._Clips.FirstOrDefault() : null;

    /// <summary>True while the frog hops: it reads out where it lands.</summary>
    protected override bool pIsBetweenTasks => State == ControlState.None;

    private bool IsGap(int tileIndex) => mAnswersSequence[tileIndex]._DisplayType == AnswerSequence.DisplayType.HIDE;

    private void TellTutorial(string message)
    {
        if (_TutorialManager != null)
            _TutorialManager.TutorialManagerAsyncMessage(message);
    }

    // Plays a voice line. The result can be waited for, and ends at once if there is no such line.
    private Wait Say(string name)
    {
        m_AudioSequencerWithAction.Play(name);
        return Speech.End(FindVoice(name)?.pSoundChannel as SoundChannel);
    }

    private AudioSequencer? FindVoice(string name) =>
        Array.Find(m_AudioSequencerWithAction.m_AudioClips, entry => entry.m_AudioName == name)?.m_AudioSequencer;

    private IEnumerator ReadTile(int tileIndex)
    {
        m_Token.pIsPaused = true;
        mBoard!.Uncover(tileIndex);
        yield return Speech.Say(mItemVOs[tileIndex]);
        m_Token.pIsPaused = false;
    }

    private IEnumerator RollAgain()
    {
        yield return Say("RollDiceAgain");
        m_Dice.ShowDiceOnCentre();
    }

    private IEnumerator Celebrate()
    {
        ShowAnswers(false);
        _CorrectSFX.Play(null);
        yield return Watch(ReadRow());
        DisplayNextQuestion();
    }

    /// <summary>Routine (a coroutine) that reads out a complete row, leaf by leaf.</summary>
    private IEnumerator ReadRow()
    {
        yield return Speech.Say(mIsShown ? null : FindPraise());
        yield return Say("CompletedQuestion");
        for (var i = 0; i < mAnswersSequence.Count; i++)
        {
            mBoard!.Uncover(i, isGold: true);
            yield return ReadItem(i);
        }
    }
}
