namespace ZVQMiniGames.Chompel.Book;

using System.Collections;

/// <summary>
/// Munch: on each board the child leads a hungry creature to the right answers and lets it munch them. Three wrong munches or scares on one
/// board lose the game.
/// </summary>
public partial class GameManager : MiniGameManager
{
    private const string RecordKey = "Chompels";
    private const float EndPause = 2;

    /// <summary>Seconds for the last munch before the celebration starts.</summary>
    private const float LastBite = .8f;

    public UIHUD _UiHUD;
    public CharacterPath _CharacterPath;
    public SoundClip? _LoseVO;
    public SoundClip? _WinSFX;
    public SoundClip? _LoseSFX;
    public SoundClip? _HitSFX;
    public SoundClip? _OnceChanceVO;
    public AudioSequencer _EnemyHitVOs = Voice();

    /// <summary>Cooldown between two munches in milliseconds, for a creature steered by keys or a drawn path.</summary>
    public float _DelayBetweenMunch = 2000;

    public TutorialManagerRef[] _TutorialManagerRefs;

    /// <summary>Grade whose tutorial is used for grades without one.</summary>
    public Grade _DefaultTutorialGrade;

    private string mLevelProgressionMessage = "";

    public ControlType pCurrentControlType => pGameData._ControlType;
    public int pNoOfBoards { get; private set; }
    public int pNoOfBoardsRemaining { get; private set; }
    public int pNumOfAnswerAttempts { get; private set; }

    public TutorialManager? pTutorialManager => FindTutorial(_Grade) ?? FindTutorial(_DefaultTutorialGrade);

    protected override void OnCreate()
    {
        _Grade = ProductSettingsZVQ.pGrade;
        _TutorialManager = pTutorialManager;
        if (_TutorialManager != null)
            _TutorialManager.Owner.Active = true;
        base.OnCreate();
    }

    protected override void Start()
    {
        base.Start();
        Listen();
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        StopListening();
    }

    protected override void Update()
    {
        ProcessKeys();
        CheckForGameLose();
        _UiHUD.Beckon(
            mIsInputEnabled
                && mMunchEnabled
                && !_CharacterController._IsContinuousMove
                && _TileManager.GetTile(_CharacterController._CurrentPosition).pType == TileType.CONTENT
        );
    }

    public override void OnContentLoaded(UserQuestionResponse inQuestionResponse)
    {
        base.OnContentLoaded(inQuestionResponse);
        var setup = inQuestionResponse.GameSetup;
        mMinNoOfCorrectAnswers = Math.Max(setup?.CorrectAnswer ?? 0, 1);
        mTotalNumberOfAnswers = mMinNoOfCorrectAnswers + (setup?.InCorrectAnswer ?? 0);
        pCurrentLevelData._NoOfBoards =
            pNoOfBoards =
            pNoOfBoardsRemaining =
                inQuestionResponse.Rounds?.FirstOrDefault()?.Questions?.Count ?? 1;
        _UiHUD.SetScore(0);
        SetupQuestions();
        StartIdle();
    }

    public override void SetupQuestions()
    {
        base.SetupQuestions();
        DisplayNextQuestion();
    }

    public override void OnQuestionLoaded(Question? inQuestion)
    {
        if (inQuestion == null)
            return;
        mQuestion = inQuestion;
        mBoardSince = Clock.Game;
        inQuestion.StartAttempt();
        LoadAnswer(inQuestion.Answers ?? []);
        LoadPromptVO(inQuestion.Parts, true);
        if (!mIsTutorialPlaying)
            PlayPromptVO();
    }

    /// <summary>A child who asks for the question during the last praise of a board hears the next one.</summary>
    public override void PlayPromptVO()
    {
        if (!IsBoardCleared)
            base.PlayPromptVO();
    }

    public override void OnPromptDone(bool inCompleted)
    {
        base.OnPromptDone(inCompleted);
        if (_CharacterController._NumLives <= 0 || IsBoardCleared)
            return;
        mIsInputEnabled = true;
        _UiHUD.ShowMunchBtn(pCurrentControlType == ControlType.Drag);
        GenerateEnemies();
        EnableHint(true);
    }

    public override void OnGameComplete()
    {
        EnableUiWidgets(false);
        StopIdle();
        StartRoutine(SwitchToMainMenu());
    }

    public override void OnPlayAgain()
    {
        if (mLevelProgressionMessage == Constants.GAME_LOSE)
            LevelDown();
        ClearEnemies();
        _UiHUD._UIMenu.ClearChildren();
        _UiHUD.pVisible = true;
        mScore = 0;
        _UiHUD.SetScore(0);
        base.OnPlayAgain();
    }

    /// <summary>Shows the whole path at once: a hand moves along it from tile to tile.</summary>
    public override void PlayHint()
    {
        if (pCurrentControlType == ControlType.Drag && mIsInputEnabled && FindWay(true) is { Count: > 1 } way)
            _HintManager!.ShowWay(
                way.ConvertAll(cell => OnScreen(_TileManager.GetTile(cell).pObject)),
                _UiHUD.Transform
            );
        else
            base.PlayHint();
    }

    public override (SceneObject What, SceneObject? Where)? FindMove(bool isRight)
    {
        if (pCurrentControlType == ControlType.Click)
            return mIsInputEnabled && Answers(isRight).FirstOrDefault() is { } answer ? (answer.pObject, null) : null;
        var apple = _UiHUD._MunchBtn.OrNull() is { pInteractableInHierarchy: true, pVisible: true } button
            ? button.Owner
            : null;
        if (!mIsInputEnabled && apple == null || FindWay(isRight) is not { } way)
            return null;
        if (way.Count > 1)
            return mIsInputEnabled
                ? (_TileManager.GetTile(way[0]).pObject, _TileManager.GetTile(way[1]).pObject)
                : null;
        return apple == null ? null : (apple, null);
    }

    /// <summary>Includes the creature's position while it is on its way to a right answer, so that the tap there counts at once.</summary>
    protected override object? FindState()
    {
        var creature = _CharacterController;
        var goal = _CharacterPath.pPathWayPoints is [.., var last]
            ? last._TilePosition
            : creature._CurrentPosition + creature._MoveDistance;
        var isRight = Answers(true).Any(tile => tile.pPosition == goal);
        return base.FindState() is { } state ? (state, isRight ? creature.Transform.Position : default) : null;
    }

    /// <summary>Shortest path from the creature to the nearest right or wrong answer; null if none can be reached.</summary>
    internal List<TilePosition>? FindWay(bool isRight) =>
        Answers(isRight)
            .Select(tile => _TileManager.FindWay(_CharacterController._CurrentPosition, tile.pPosition))
            .Where(way => way.Count > 0)
            .MinBy(way => way.Count);

    private IEnumerable<Tile> Answers(bool areRight) =>
        _TileManager.All().Where(tile => tile.pType == TileType.CONTENT && tile.pAnswer!.pIsCorrect == areRight);

    /// <summary>Removes all wrong answers from the board.</summary>
    protected override void FadeWrong()
    {
        foreach (var tile in Answers(false).ToArray())
            tile.Clear();
    }

    public void LoadAnswer(List<Answer> answers)
    {
        InitializeGame(answers);
        _UiHUD.SetQuestion(mQuestion!);
        _UiHUD._UIMenu.ClearChildren();
        _UiHUD.CreateAnswerMenu(mMinNoOfCorrectAnswers);
        _UiHUD.ShowLives(_CharacterController._NumLives);
    }

    public void BoardCleared()
    {
        EndTurn();
        LockAtTheEnd();
        StartRoutine(GoOnAfterPraise());
    }

    public void GameLose()
    {
        EndTurn();
        mLevelProgressionMessage = Constants.GAME_LOSE;
        SoundChannel.Play(_LoseSFX, Constants.SFX_POOL, 0, true, null);
        _CharacterController.PlayLoseAnimation();
        ZVDebug.Log($"Ooops!\n{mLevelProgressionMessage}");
        StartRoutine(After(Speech.Say(_LoseVO), OnGameComplete));
    }

    /// <summary>Counts a cleared board, and moves up a level after the last one. Returns false if that was the last level.</summary>
    public bool IsLevelProgressed()
    {
        mLevelProgressionMessage = Constants.BOARD_CLEARED;
        if (--pNoOfBoardsRemaining > 0)
            return true;
        if (pCurrentLevel + 1 >= pTotalNoLevels)
        {
            mLevelProgressionMessage = Constants.ALL_LEVELS_CLEARED;
            return false;
        }
        pLevel = ++pCurrentLevel;
        mLevelProgressionMessage = Constants.LEVEL_CLEARED;
        pNoOfBoardsRemaining = pCurrentLevelData._NoOfBoards;
        return true;
    }

    /// <summary>Asks the next question on a new board.</summary>
    public void LevelProgressionInitialization()
    {
        _CharacterController.PlayWinAnimation(false);
        ClearEnemies();
        ResetLevelData();
        SetupQuestions();
    }

    public void LevelDown()
    {
        if (pCurrentLevel > 0)
            pLevel = --pCurrentLevel;
        ResetLevelData();
    }

    public void ResetLevelData()
    {
        pNumOfAnswerAttempts = 0;
        mNumAnsweredCorrect = 0;
    }

    /// <summary>Console command: restarts with the first level of a grade.</summary>
    public void ChangeGrade(string gradeName)
    {
        if (!Enum.TryParse<Grade>(gradeName, true, out var grade))
            return;
        pCurrentLevel = 0;
        _Grade = grade;
        ResetLevel();
    }

    /// <summary>Console command: replaces the board with a new one of the same level.</summary>
    public void ResetLevel()
    {
        ClearEnemies();
        LevelProgressionInitialization();
    }

    private bool IsBoardCleared => mNumAnsweredCorrect >= mMinNoOfCorrectAnswers;

    private TutorialManager? FindTutorial(Grade grade) =>
        Array.Find(_TutorialManagerRefs, tutorial => tutorial._Grade == grade)?._Manager.OrNull();

    // The number of questions alone decides how long the game lasts; a new level applies from the next game.
    private IEnumerator GoOnAfterPraise()
    {
        yield return Wait.Seconds(LastBite);
        SoundChannel.Play(_WinSFX, Constants.SFX_POOL, 0, true, null);
        _CharacterController.PlayWinAnimation(true);
        ZVDebug.Log($"Congratulations!\n{Constants.BOARD_CLEARED}");
        while (Speech.pIsSpeaking)
            yield return null;
        yield return Speech.Say(mCorrectContentVo, mPraise);
        yield return Wait.Seconds(.4f);
        IsLevelProgressed();
        LevelProgressionInitialization();
    }

    private IEnumerator SwitchToMainMenu()
    {
        PairDataConfig.Save(RecordKey);
        yield return Wait.Seconds(EndPause);
        mIsAdmired = true;
        SetResult(mLevelProgressionMessage != Constants.GAME_LOSE);
    }
}
