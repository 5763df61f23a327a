namespace ZVQMiniGames.Sequence.ChompelSpelling;

using System.Collections;
using System.Globalization;

/// <summary>
/// Spell: the child sends a hopper across the board to munch the letters of a word in order. Tiles with the same letter are
/// interchangeable.
/// </summary>
public partial class GameManager : Sequence.GameManager
{
    private const string LevelKey = "PlayerLevel";
    private const string BoardsKey = "BoardsCleared";
    private const string LivesKey = "LivesLost";

    /// <summary>Seconds for the last munch before the celebration starts.</summary>
    private const float LastBite = .8f;

    public BoardManager m_BoardManager;
    public GameDataConfig m_GameDataConfig;

    /// <summary>Grade whose boards are used for grades without any.</summary>
    public Grade m_DefaultGradeData = Grade.Kindergarten;

    /// <summary>Current level, as saved in the child's record.</summary>
    public int m_Level;
    public Character mCharacterController;
    public BookCharacterTilePath mCharacterPath;
    public UIHUD _UiHUD;
    public SoundClip? _LoseVO;
    public SoundClip? _WinSFX;
    public SoundClip? _LoseSFX;
    public SoundClip? _HitSFX;

    /// <summary>Said when one life is left.</summary>
    public SoundClip? _OnceChanceVO;
    public AudioSequencer _EnemyHitVOs = Voice();

    private Grade mGrade;
    private readonly CharacterLevelProgression mCharacterLevelProgression = new();
    private TileIndex mCharacterSpawnPos;
    private int mNumAnsweredCorrect;

    public int pCurrentLevel { get; private set; }

    /// <summary>Letters munched on this board, right and wrong ones.</summary>
    public int pNumOfAnswerAttempts { get; private set; }

    public Grade pValidGrade =>
        Array.Exists(m_GameDataConfig._GradeData, data => data._Grade == mGrade) ? mGrade : m_DefaultGradeData;
    public GradeData pGameData =>
        Array.Find(m_GameDataConfig._GradeData, data => data._Grade == pValidGrade) ?? m_GameDataConfig._GradeData[0];
    public LevelData pCurrentLevelData => pGameData._LevelData[m_Level];

    /// <summary>Level from the child's record. Clamped, as the table of levels may have become shorter since it was saved.</summary>
    public int pLevel
    {
        get => m_Level = Math.Clamp(Read(LevelKey, 0), 0, pGameData._LevelData.Length - 1);
        set => Write(LevelKey, m_Level = value);
    }

    /// <summary>Boards cleared since lost lives were last forgiven. The default for a new child resets both counts at once.</summary>
    public int pNoOfBoardsCleared
    {
        get => Read(BoardsKey, pGameData._LevelData[pLevel]._NoOfBoardsToClear);
        set => Write(BoardsKey, value);
    }

    public int pLivesLost
    {
        get => Read(LivesKey, pGameData._LevelData[pLevel]._NoLostLives);
        set => Write(LivesKey, value);
    }

    /// <summary>Whether the current word is shown as text or as pictures.</summary>
    public GameAssetType mGameAssetType =>
        mAnswersSequence.Exists(item => item.pAsset?.AssetType == nameof(AssetType.Image))
            ? GameAssetType.Image
            : GameAssetType.Text;

    private bool IsBoardCleared => GetAnswerSequenceAt(mNumAnsweredCorrect) == null;

    protected override void OnCreate()
    {
        base.OnCreate();
        mGrade = ProductSettingsZVQ.pGrade;
    }

    protected override void Start()
    {
        base.Start();
        mCharacterPath.HidePath();
        m_BoardManager.pBoard.Create(OnTileTypeChange);
        foreach (var tile in m_BoardManager.pBoard.pTiles)
            tile.pSceneObject.Active = true;
        mMunchWaitTimer.Interval = m_DelayBetweenMunch;
        mMunchWaitTimer.Elapsed = MunchTimerHandler;
        mCharacterController.OnCharacterMovementComplete += OnCharacterMovementComplete;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        mMunchWaitTimer.Stop();
        mCharacterController.OnCharacterMovementComplete -= OnCharacterMovementComplete;
    }

    protected override void Update()
    {
        base.Update();
        _UiHUD.Beckon(
            mMunchEnabled
                && mCharacterController.pIsIdle
                && ContentOf(m_BoardManager.pBoard.GetTile(mCharacterController._CurrentPosition)) != null
        );
    }

    public override void OnContentLoaded(UserQuestionResponse inQuestionResponse)
    {
        mCharacterLevelProgression.Initialize(pLevel, pGameData._LevelData, pNoOfBoardsCleared, pLivesLost);
        // Start the introduction first, or the question would talk over it.
        base.OnContentLoaded(inQuestionResponse);
        SetupQuestions();
    }

    public override void SetupQuestions()
    {
        base.SetupQuestions();
        pLevel = mCharacterLevelProgression.GetUpdatedPlayerLevel();
        ResetIdle();
        DisplayNextQuestion();
    }

    public override void OnQuestionLoaded(Question? inQuestion)
    {
        if (inQuestion == null)
            return;
        mQuestion = inQuestion;
        _UiHUD.SetQuestion(inQuestion);
        inQuestion.StartAttempt();
        ReadQuestion(inQuestion);
        StartIdle();
        LayBoard(inQuestion.Answers ?? []);
        PlayPromptVO(inQuestion);
        if (!mIsTutorialPlaying)
            return;
        mCharacterPath.pIsInputEnabled = true;
        StartRoutine(SayWordAfterGuide());
    }

    /// <summary>Coroutine: says the word after the tutorial has asked for its first letter.</summary>
    private IEnumerator SayWordAfterGuide()
    {
        yield return Wait.While(() => !Speech.pIsSpeaking);
        yield return Wait.While(() => Speech.pIsSpeaking);
        if (mIsTutorialPlaying)
            Speech.Say([.. mPromptVos]);
    }

    public override void OnPromptDone(bool inCompleted)
    {
        base.OnPromptDone(inCompleted);
        // During the tutorial, its steps decide when the hopper can move and munch.
        if (mIsTutorialPlaying || mQuestion == null || mCharacterController._NumLives <= 0 || IsBoardCleared)
            return;
        _UiHUD.ShowMunchBtn(true);
        EnableHint(true);
        // If the prompt is repeated while the hopper moves, its arrival enables the input.
        if (!mCharacterController.pIsIdle)
            return;
        mCharacterPath.pIsInputEnabled = true;
        SetMunchEnabled(true);
    }

    public override void OnTutorialComplete()
    {
        base.OnTutorialComplete();
        EnableHint(true);
        mCharacterPath.pIsInputEnabled = mQuestion != null && !IsBoardCleared;
    }

    public override void OnGameComplete() => GameComplete(true);

    public override void OnPlayAgain()
    {
        _UiHUD.pVisible = true;
        base.OnPlayAgain();
    }

    /// <summary>The letter to munch at an index, counted from 0; null after the last one.</summary>
    public AnswerSequence? GetAnswerSequenceAt(int index) =>
        mAnswersSequence.Where(item => item._DisplayType == AnswerSequence.DisplayType.HIDE).ElementAtOrDefault(index);

    /// <summary>Returns true if the answer shows the wanted letter.</summary>
    public static bool CheckAnswer(Answer answer, AnswerSequence? item) =>
        item?.pAsset is { } wanted && answer.Parts?.Exists(part => IsSameAsset(part, wanted)) == true;

    public static bool IsSameAsset(DEZidaz.Content.Asset a, DEZidaz.Content.Asset b) =>
        a.AssetType == b.AssetType
        && (a.AssetType == nameof(AssetType.Text) ? a.Description == b.Description : a.Url == b.Url);

    /// <summary>Initializes an enemy that has been put on a tile.</summary>
    private void OnTileTypeChange(Tile tile)
    {
        if (tile.pObjectOnTile.OrNull()?.Get<Enemy>() is { } enemy)
            enemy.Initialize(m_BoardManager, mCharacterController, tile.pIndex, EnemyMovementType.STATIONARY, 0);
    }

    private void LayBoard(List<Answer> answers)
    {
        var info = m_BoardManager.pBoard.pInfo;
        mCharacterSpawnPos = new TileIndex(info.pMaxRow / 2, info.pMaxCol / 2);
        mNumAnsweredCorrect = 0;
        pNumOfAnswerAttempts = 0;
        pCurrentLevel = pLevel;
        m_BoardManager.ShuffleTilePos(mCharacterSpawnPos);
        mCharacterPath.Clear();
        mCharacterPath.LeaveFingers();
        mCharacterController._CurrentPosition = mCharacterSpawnPos;
        mCharacterController.Initialize(this, m_BoardManager, pGameData._Lives);
        mIsLed = false;
        ChangeTileBGColor([.. m_BoardManager.pBoard.pTiles.Cast<Tile>()], Color.White);
        // There is a tile for every item of the question; the letters of the word are dealt before the wrong ones.
        m_BoardManager.GenerateMapData(
            pCurrentLevelData,
            mAnswersSequence.Count,
            [.. pCurrentLevelData._Obstacles.Select(obstacle => obstacle._Type)],
            m_GameDataConfig._TileData,
            mCharacterSpawnPos
        );
        m_BoardManager.DisplayContent([.. answers.OrderByDescending(answer => answer.IsCorrectAnswer)]);
        _UiHUD.pVisible = true;
        _UiHUD.ShowMunchBtn(false);
        _UiHUD._UIMenu.ClearChildren();
        _UiHUD.CreateAnswerMenu(mAnswersSequence.Count(item => item._DisplayType == AnswerSequence.DisplayType.HIDE));
        _UiHUD.ShowLives(mCharacterController._NumLives);
    }

    private void OnGameOver(bool isWon)
    {
        mQuestion!.StopAttempt();
        _UiHUD.ShowMunchBtn(false);
        mCharacterPath.Clear();
        mCharacterPath.pIsInputEnabled = false;
        EnableUiWidgets(false);
        EnableHint(false);
        if (isWon)
        {
            LockAtTheEnd();
            mCharacterLevelProgression.BoardCleared();
        }
        StartRoutine(isWon ? Celebrate() : Comfort());
    }

    /// <summary>Coroutine: sounds out the completed word and says it with some praise, then starts the next one.</summary>
    private IEnumerator Celebrate()
    {
        var lastLetter = Speech.Say(mCorrectContentVo);
        yield return Wait.Seconds(LastBite);
        Effects.Play(_WinSFX);
        mCharacterController.PlayWinAnimation();
        ZVDebug.Log("Congratulations!\n");
        yield return lastLetter;
        yield return Speech.Say([.. mQuestion.SoundOut(), .. GetPromptVOs(mQuestion!.Parts), mPraise]);
        yield return Wait.Seconds(.4f);
        SetupQuestions();
    }

    private IEnumerator Comfort()
    {
        Effects.Play(_LoseSFX);
        mCharacterController.PlayLoseAnimation();
        ZVDebug.Log("Ooops!\n");
        yield return Speech.Say(_LoseVO);
        GameComplete(false);
    }

    private void GameComplete(bool isWon)
    {
        mCharacterPath.pIsInputEnabled = false;
        StopIdle();
        pLevel = mCharacterLevelProgression.pPlayerLevel;
        pNoOfBoardsCleared = mCharacterLevelProgression.pBoardsCleared;
        pLivesLost = mCharacterLevelProgression.pLivesLost;
        PairDataConfig.Save(_PairDataKey);
        SetResult(isWon);
    }

    private int Read(string key, int otherwise) => mPairData?.GetIntValue(key + mGrade, otherwise) ?? otherwise;

    private void Write(string key, int value) =>
        mPairData?.SetValue(key + mGrade, value.ToString(CultureInfo.InvariantCulture));
}
