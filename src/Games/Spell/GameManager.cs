namespace ZVQMiniGames.Sequence.ChompelSpelling;

using System.Collections;
using System.Globalization;

/// <summary>Spell: the hopper munches the letters of a word in their order. A letter that stands twice may come from either tile.</summary>
public partial class GameManager : Sequence.GameManager
{
    private const string LevelKey = "PlayerLevel";
    private const string BoardsKey = "BoardsCleared";
    private const string LivesKey = "LivesLost";

    /// <summary>Seconds in which the last letter is eaten before the joy begins.</summary>
    private const float LastBite = .8f;

    public BoardManager m_BoardManager;
    public GameDataConfig m_GameDataConfig;

    /// <summary>Serves the grades that have no boards of their own.</summary>
    public Grade m_DefaultGradeData = Grade.Kindergarten;

    /// <summary>Follows what the child has reached.</summary>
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

    /// <summary>Level of the current board.</summary>
    public int pCurrentLevel { get; private set; }

    /// <summary>Letters munched on this board, right and wrong ones.</summary>
    public int pNumOfAnswerAttempts { get; private set; }

    public Grade pValidGrade =>
        Array.Exists(m_GameDataConfig._GradeData, data => data._Grade == mGrade) ? mGrade : m_DefaultGradeData;
    public GradeData pGameData =>
        Array.Find(m_GameDataConfig._GradeData, data => data._Grade == pValidGrade) ?? m_GameDataConfig._GradeData[0];
    public LevelData pCurrentLevelData => pGameData._LevelData[m_Level];

    /// <summary>An older table may have had more levels.</summary>
    public int pLevel
    {
        get => m_Level = Math.Clamp(Read(LevelKey, 0), 0, pGameData._LevelData.Length - 1);
        set => Write(LevelKey, m_Level = value);
    }

    /// <summary>Since the last time that lost lives were forgiven; a new child begins with a clean sheet.</summary>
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

    /// <summary>What the current word is shown with.</summary>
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
        // The introduction comes first, or the question would speak into it.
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

    /// <summary>The guide asks for the first letter: of which word, has to be heard, too.</summary>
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
        // The guide decides itself when the hopper walks and when it munches.
        if (mIsTutorialPlaying || mQuestion == null || mCharacterController._NumLives <= 0 || IsBoardCleared)
            return;
        _UiHUD.ShowMunchBtn(true);
        EnableHint(true);
        // The prompt can be heard again while the hopper walks; then the game goes on when it arrives.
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

    /// <summary>The next letter to munch, counted from 0; null after the last one.</summary>
    public AnswerSequence? GetAnswerSequenceAt(int index) =>
        mAnswersSequence.Where(item => item._DisplayType == AnswerSequence.DisplayType.HIDE).ElementAtOrDefault(index);

    /// <summary>Whether it shows what belongs there.</summary>
    public static bool CheckAnswer(Answer answer, AnswerSequence? item) =>
        item?.pAsset is { } wanted && answer.Parts?.Exists(part => IsSameAsset(part, wanted)) == true;

    public static bool IsSameAsset(DEZidaz.Content.Asset a, DEZidaz.Content.Asset b) =>
        a.AssetType == b.AssetType
        && (a.AssetType == nameof(AssetType.Text) ? a.Description == b.Description : a.Url == b.Url);

    /// <summary>An enemy learns where it sits.</summary>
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
        mCharacterController._CurrentPosition = mCharacterSpawnPos;
        mCharacterController.Initialize(this, m_BoardManager, pGameData._Lives);
        mIsLed = false;
        ChangeTileBGColor([.. m_BoardManager.pBoard.pTiles.Cast<Tile>()], Color.White);
        // Every answer gets a tile: what the word needs before the wrong letters.
        m_BoardManager.GenerateMapData(
            pCurrentLevelData,
            answers.Count,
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
            mCharacterLevelProgression.BoardCleared();
        StartRoutine(isWon ? Celebrate() : Comfort());
    }

    /// <summary>The word once more, now that it stands there; then the next one.</summary>
    private IEnumerator Celebrate()
    {
        yield return Wait.Seconds(LastBite);
        Effects.Play(_WinSFX);
        mCharacterController.PlayWinAnimation();
        ZVDebug.Log("Congratulations!\n");
        yield return Speech.Say([mCorrectContentVo, .. GetPromptVOs(mQuestion!.Parts), _CorrectVO.GetNextClip()]);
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
