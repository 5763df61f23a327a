namespace ZVQMiniGames.Sequence.ChompelSpelling;

using System.Collections;
using System.Globalization;

/// <summary>Spell: the hopper munches the letters of a word in their order. A letter that stands twice may come from either tile.</summary>
public partial class GameManager : Sequence.GameManager
{
    private const string LevelKey = "PlayerLevel", BoardsKey = "BoardsCleared", LivesKey = "LivesLost";
    private const float EndPause = 2;

    public BoardManager m_BoardManager;
    public GameDataConfig m_GameDataConfig;
    public Grade m_DefaultGradeData = Grade.Kindergarten;
    public Character mCharacterController;
    public BookCharacterTilePath mCharacterPath;
    public UIHUD _UiHUD;
    public SoundClip? _LoseVO, _WinSFX, _LoseSFX, _HitSFX;

    /// <summary>Said when one life is left.</summary>
    public SoundClip? _OnceChanceVO;
    public AudioSequencer _EnemyHitVOs = Voice();

    /// <summary>Seconds between two munches on one tile.</summary>
    public float m_DelayBetweenMunch = 2;

    private Grade mGrade;
    private CharacterLevelProgression mCharacterLevelProgression;
    private int mNumAnsweredCorrect;
    private double mNextMunch;
    private bool mMunchesOnArrival;

    public GradeData pGameData => Array.Find(m_GameDataConfig._GradeData, data => data._Grade == mGrade) ?? Array.Find(m_GameDataConfig._GradeData, data => data._Grade == m_DefaultGradeData)!;

    private bool IsBoardCleared => GetAnswerSequenceAt(mNumAnsweredCorrect) == null;

    protected override void OnCreate()
    {
        base.OnCreate();
        mGrade = (ProductSettings.pInstance as ProductSettingsZVQ)?._Grade ?? Grade.Preschool;
    }

    protected override void Start()
    {
        m_BoardManager.pBoard.Create(null);
        foreach (var tile in m_BoardManager.pBoard.pTiles) tile.pSceneObject.Active = true;
        mCharacterController.OnCharacterMovementComplete += OnCharacterMovementComplete;
        base.Start();
    }

    public override void OnContentLoaded(UserQuestionResponse inQuestionResponse)
    {
        base.OnContentLoaded(inQuestionResponse);
        var levels = pGameData._LevelData;
        var level = Math.Clamp(Read(LevelKey, 0), 0, levels.Length - 1);
        mCharacterLevelProgression = new CharacterLevelProgression(level, levels, Read(BoardsKey, levels[level]._NoOfBoardsToClear), Read(LivesKey, levels[level]._NoLostLives));
        SetupQuestions();
        StartIdle();
    }

    public override void SetupQuestions()
    {
        base.SetupQuestions();
        ResetIdle();
        DisplayNextQuestion();
    }

    public override void StartNextRound() => SetupQuestions();

    public override void OnQuestionLoaded(Question? inQuestion)
    {
        if (inQuestion == null) return;
        mQuestion = inQuestion;
        inQuestion.StartAttempt();
        ReadQuestion(inQuestion);
        LayBoard(inQuestion);
        PlayPromptVO(inQuestion);
    }

    public override void OnPromptDone(bool inCompleted)
    {
        base.OnPromptDone(inCompleted);
        if (mQuestion == null || mCharacterController._NumLives <= 0 || IsBoardCleared) return;
        if (mCharacterController.pIsIdle) mCharacterPath.pIsInputEnabled = true;
        EnableHint(true);
    }

    public override void OnGameComplete() => GameComplete(true);

    public override void OnPlayAgain()
    {
        _UiHUD.pVisible = true;
        base.OnPlayAgain();
    }

    /// <summary>The next letter to munch, counted from 0; null after the last one.</summary>
    public AnswerSequence? GetAnswerSequenceAt(int index) => mAnswersSequence.Where(item => item._DisplayType == AnswerSequence.DisplayType.HIDE).ElementAtOrDefault(index);

    /// <summary>Whether it shows what comes next.</summary>
    public bool IsNext(Answer answer) => GetAnswerSequenceAt(mNumAnsweredCorrect)?.pAsset is { } next && answer.Parts?.Exists(part => IsSameAsset(part, next)) == true;

    /// <summary>After the character has lost a life, maybe by a wrong letter that it has munched.</summary>
    public void OnUpdateCharacterHealth(bool isHitByEnemy, SoundClip? munched = null)
    {
        _UiHUD.ShowLives(mCharacterController._NumLives);
        if (isHitByEnemy) SoundChannel.Play(_HitSFX, Chompel.Book.GameManager.GetAvailableSFXPool(), 0, true, null);
        else _WrongSFX.Play(null);
        mCharacterLevelProgression.LiveLost();
        if (mCharacterController._NumLives <= 0) OnGameOver(false);
        else Speech.Say(munched, mCharacterController._NumLives == 1 ? _OnceChanceVO : (isHitByEnemy ? _EnemyHitVOs : _WrongVO).GetNextClip());
    }

    private static bool IsSameAsset(DEZidaz.Content.Asset a, DEZidaz.Content.Asset b) =>
        a.AssetType == b.AssetType && (a.AssetType == nameof(AssetType.Text) ? a.Description == b.Description : a.Url == b.Url);

    private void LayBoard(Question question)
    {
        var info = m_BoardManager.pBoard.pInfo;
        var start = new TileIndex(info.pMaxRow / 2, info.pMaxCol / 2);
        mNumAnsweredCorrect = 0;
        mCharacterPath.Clear();
        // What the word needs finds a place before the wrong letters.
        var answers = (question.Answers ?? []).OrderByDescending(answer => answer.IsCorrectAnswer).ToList();
        m_BoardManager.GenerateMapData(pGameData._LevelData[mCharacterLevelProgression.GetUpdatedPlayerLevel()], answers, m_GameDataConfig._TileData, start);
        mCharacterController.Initialize(start, pGameData._Lives);
        _UiHUD.ShowMunchBtn(false);
        _UiHUD.SetQuestion(question);
        _UiHUD._UIMenu.ClearChildren();
        _UiHUD.CreateAnswerMenu(mAnswersSequence.Count(item => item._DisplayType == AnswerSequence.DisplayType.HIDE));
        _UiHUD.ShowLives(mCharacterController._NumLives);
    }

    private void OnGameOver(bool isWon)
    {
        mCharacterPath.Clear();
        mCharacterPath.pIsInputEnabled = false;
        EnableHint(false);
        SoundChannel.Play(isWon ? _WinSFX : _LoseSFX, "SFX_Pool", 0, true, null);
        if (isWon)
        {
            mCharacterLevelProgression.BoardCleared();
            mCharacterController.PlayWinAnimation();
            StartRoutine(GoOnAfterPraise());
            return;
        }
        mCharacterController.PlayLoseAnimation();
        SoundChannel.Play(_LoseVO, Speech.Pool, 0, true, null);
        GameComplete(false);
    }

    /// <summary>The word once more, now that it stands there.</summary>
    private IEnumerator GoOnAfterPraise()
    {
        yield return Speech.Say([.. GetPromptVOs(mQuestion?.Parts), _CorrectVO._Clips[Chance.Range(0, _CorrectVO._Clips.Length)]]);
        yield return Wait.Seconds(.4f);
        SetupQuestions();
    }

    private void GameComplete(bool isWon)
    {
        mCharacterPath.pIsInputEnabled = false;
        StopIdle();
        Write(LevelKey, mCharacterLevelProgression.pPlayerLevel);
        Write(BoardsKey, mCharacterLevelProgression.pBoardsCleared);
        Write(LivesKey, mCharacterLevelProgression.pLivesLost);
        PairDataConfig.Save(_PairDataKey);
        StartRoutine(ShowResult(isWon));
    }

    private IEnumerator ShowResult(bool isWon)
    {
        yield return Wait.Seconds(EndPause);
        SetResult(isWon);
    }

    private int Read(string key, int otherwise) => mPairData?.GetIntValue(key + mGrade, otherwise) ?? otherwise;

    private void Write(string key, int value) => mPairData?.SetValue(key + mGrade, value.ToString(CultureInfo.InvariantCulture));
}
