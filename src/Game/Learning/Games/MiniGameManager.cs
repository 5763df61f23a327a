namespace ZVQMiniGames;

using System.Collections;

/// <summary>
/// Base class for managers of curriculum games: fetches the questions, introduces the game, asks each question, records the answers and
/// ends with the reward. Games override the steps that they handle differently, and call the base first.
/// </summary>
/// <remarks>
/// Order of calls: <see cref="OnContentLoaded"/>, <see cref="OnTutorialComplete"/>, then for each question
/// <see cref="DisplayNextQuestion"/>, <see cref="OnQuestionLoaded"/> and <see cref="SetAnswer"/>; between rounds
/// <see cref="StartNextRound"/>, and at the end <see cref="OnGameComplete"/>, <see cref="SetResult"/> and <see cref="ShowResultDB"/>.
/// </remarks>
[Needs(typeof(AchievementListener))]
public partial class MiniGameManager : ZVBehaviour
{
    private const string LevelEditor = "ConveyorBeltLevelEditor";

    /// <summary>Game that lends its questions to games that aren't in the curriculum yet.</summary>
    private const string Lender = "PopUp";

    /// <summary>
    /// Default voice-overs after a mistake, for scenes that name none. They suit every game in which there is something to choose.
    /// </summary>
    private static readonly string[] Comforts =
    [
        "comfort-2",
        "comfort-3",
        "comfort-4",
        "comfort-6",
        "comfort-7",
        "comfort-8",
    ];

    /// <summary>Replaces the words about looking in tasks that are solved by ear, such as rhymes.</summary>
    private static readonly Dictionary<string, string> ComfortsByEar = new()
    {
        ["comfort-4"] = "comfort-9",
        ["comfort-6"] = "comfort-10",
    };

    private static readonly string[] Praises =
    [
        "praise-1",
        "praise-2",
        "praise-3",
        "praise-5",
        "praise-7",
        "praise-10",
    ];

    /// <summary>Longest wait for the record of completed tutorials, in seconds.</summary>
    private const float TutorialPatience = 3;

    /// <summary>
    /// Overrides whether the next game reads its questions from local files, for launchers that bring their own; null for no change.
    /// </summary>
    public static bool? UseLocalResponseJSON;

    [Usually("#")]
    public OrvaloContentManager _ContentManager;

    [Usually("#Hud")]
    public UIGameHUD? _UIGameHUD;
    public UINavigation? _UINavigation;

    [Usually("#Hints")]
    public HintManager? _HintManager;
    public TutorialManager? _TutorialManager;

    [Usually("#")]
    public IdleManager? _IdleManager;

    /// <summary>Large celebration at the end of a lesson.</summary>
    [Usually("#Reward")]
    public UIRewardsDBZVQ? _UIRewardDB;

    /// <summary>Small celebration after other games.</summary>
    [Usually("#Reward")]
    public UIRewardsDBZVQ? _UISimpleRewardsDBZVQ;
    public UIGamesPerDot? _UIMiniGamesMenu;
    public LocaleString _GameOverText = new("Game Over!\nDo you want to play again.");
    public LocaleString _SetResultErrorText = new("[Review]Set result error");

    public SoundClip? _BackgroundMusic;
    public string _BackgroundMusicPoolName = SoundChannel.MusicPool;

    /// <summary>Name of the pair data (the child's stored values) that the game uses; empty for none.</summary>
    public string _PairDataKey = "Global";
    public AudioSequencer _ShortIntroVO = Voice();
    public AudioSequencer _HelpVO = Voice();

    /// <summary>Praise for a right answer: see <see cref="FindPraise"/>.</summary>
    public AudioSequencer _CorrectVO = Voice();

    /// <summary>Words of comfort after a mistake: see <see cref="SayWrong"/>.</summary>
    public AudioSequencer _WrongVO = Voice();
    public AudioSequencer _CorrectSFX = Effect();
    public AudioSequencer _WrongSFX = Effect();

    /// <summary>Sound pools that the child's switches for music and sounds mute.</summary>
    public List<PoolInfo> m_TurnOffPoolInfo = [.. PoolInfo.All];

    /// <summary>Loads the pictures and sounds of all questions before the game starts.</summary>
    public bool _PreCachedAssets = true;

    /// <summary>Keeps the screen awake during the game.</summary>
    public bool _NeverSleep;

    protected PairData? mPairData;
    protected Question? mQuestion;
    protected int mScore;

    /// <summary>Voice-overs that come before the prompt of every question.</summary>
    protected List<SoundClip> mBasePromptVos = [];
    protected List<SoundClip> mPromptVos = [];

    /// <summary>True during the introduction, when prompts are loaded but not played.</summary>
    protected bool mIsTutorialPlaying;
    protected SoundClip? mCurrentShortIntroVO;

    static MiniGameManager() => Stage.Resetting += () => UseLocalResponseJSON = null;

    public AudioSequencer ShortIntroVO => _ShortIntroVO;

    /// <summary>The current question.</summary>
    public Question? pQuestion => mQuestion;

    /// <summary>Questions that are asked at the same time (mostly just one). A request for help is recorded for all of them.</summary>
    protected virtual IEnumerable<Question?> pAskedTogether => [mQuestion];

    protected override void OnCreate()
    {
        base.OnCreate();
        SetUsual(_CorrectVO, Praises);
        SetUsual(_WrongVO, Comforts);
        SetUsual(_CorrectSFX, Effects.Right);
        SetUsual(_WrongSFX, Effects.Wrong);
        // Shuffled, so that a game doesn't begin with the same words each time.
        Utilities.Shuffle(_CorrectVO._Clips);
        Utilities.Shuffle(_WrongVO._Clips);
        if (m_TurnOffPoolInfo.Count > 0)
            SoundChannel.AddToTurnOffPools([.. m_TurnOffPoolInfo]);
    }

    protected override void Start()
    {
        _ContentManager.pOnRoundComplete += OnRoundComplete;
        _ContentManager.pOnGameComplete += OnGameComplete;
        if (_TutorialManager != null)
        {
            _TutorialManager._StepStartedEvent += OnTutorialStepStart;
            _TutorialManager._TutorialCompleteEvent += OnTutorialComplete;
        }
        ListenToHands();
        InitializeContent();
        if (_UINavigation != null)
            _UINavigation.Owner.Active = Map.pPlayedFrom != PlayedFrom.Assignment;
        StartRoutine(AwaitAbsence());
    }

    protected override void OnDestroy()
    {
        _ContentManager.pOnRoundComplete -= OnRoundComplete;
        _ContentManager.pOnGameComplete -= OnGameComplete;
        if (_TutorialManager != null)
        {
            _TutorialManager._StepStartedEvent -= OnTutorialStepStart;
            _TutorialManager._TutorialCompleteEvent -= OnTutorialComplete;
        }
        StopListeningToHands();
    }

    protected override void Update() { }

    public virtual void InitializeContent()
    {
        if (_PairDataKey.Length == 0 || PairDataConfig.GetPairDataID(_PairDataKey) == null)
            OnPairDataLoaded(null, null);
        else
            PairDataConfig.pInstance!.Load(_PairDataKey, OnPairDataLoaded, null);
    }

    public virtual void OnPairDataLoaded(PairData? inPairData, object? inUserData)
    {
        // The child may have left the scene in the meantime.
        if (this == null)
            return;
        mPairData = inPairData;
        if (ResourceManager.pLastLevel is "" or LevelEditor || OrvaloContentManager.pSelectedGameID == null)
        {
            UserProductMap.Init(OnProductMapLoaded);
            return;
        }
        if (UseLocalResponseJSON is { } isLocal)
            _ContentManager.UseLocalContentResponseJSON(isLocal);
        _ContentManager.Init(OnContentLoaded, _PreCachedAssets);
        UseLocalResponseJSON = null;
    }

    /// <summary>
    /// Called when the questions are loaded: starts the introduction. Games override this to lay out their first question after calling the
    /// base.
    /// </summary>
    public virtual void OnContentLoaded(UserQuestionResponse inQuestionResponse)
    {
        ResourceManager.DestroyLoadScreen();
        if (inQuestionResponse.GetAttribute("By Ear") != null)
            _WrongVO._Clips = Array.ConvertAll(_WrongVO._Clips, clip =>
                ComfortsByEar.TryGetValue(clip.Name, out var other) ? Library.Load<SoundClip>(other)! : clip
            );
        LoadBasePromptVO(inQuestionResponse);
        PlayBackgroundMusic();
        PlayTutorial();
        mCachedSleepTime = Device.SleepTimeout;
        if (_NeverSleep)
            Device.SleepTimeout = Device.NeverSleep;
    }

    public virtual void SetupQuestions() => EnableUiWidgets(true);

    /// <summary>
    /// Makes the next question of the round the current one. Returns null after the last one, when the next round may already have begun.
    /// </summary>
    protected Question? BeginQuestion()
    {
        if (_ContentManager.GetQuestion() is not { } question)
            return null;
        question.StartAttempt();
        LeaveLastAnswer();
        return mQuestion = question;
    }

    /// <summary>Called when a round is complete and another follows.</summary>
    public virtual void StartNextRound() => SetupQuestions();

    /// <summary>
    /// Loads the next question with its pictures and sounds for <see cref="OnQuestionLoaded"/>. After the last one, the round or the game
    /// is complete.
    /// </summary>
    public virtual void DisplayNextQuestion() => _ContentManager.GetQuestion(OnQuestionLoaded);

    public virtual void OnQuestionLoaded(Question? inQuestion)
    {
        LeaveLastAnswer();
        mQuestion = inQuestion;
        if (inQuestion != null)
            PlayPromptVO(inQuestion);
    }

    /// <summary>
    /// Called before the answers can be tapped again. A finger that has gone down on one in the meantime doesn't choose it when it is lifted.
    /// </summary>
    private static void LeaveLastAnswer() =>
        Pointers.LetRest(pressed => pressed.Get<UIWidget>() is { pInteractableInHierarchy: false });

    /// <summary>Shows the picture or the text of a question, if it has one.</summary>
    protected void ShowQuestion(Question inQuestion)
    {
        var picture = inQuestion.GetPicture();
        if (_UIGameHUD != null)
            _UIGameHUD.SetQuestion(
                picture == null ? null : picture.ToSprite(new Vector2(.5f)),
                picture == null ? inQuestion.GetText() : ""
            );
    }

    /// <summary>Plays the tutorial if the child hasn't completed it yet, otherwise the short introduction.</summary>
    public virtual void PlayTutorial()
    {
        mIsTutorialPlaying = true;
        if (_TutorialManager != null && !_TutorialManager.TutorialComplete())
        {
            StartRoutine(LeadThroughTutorial(_TutorialManager));
            ShowSpeaking(true);
            return;
        }
        var channel = _ShortIntroVO.Play(Owner) as SoundChannel;
        if (channel == null)
        {
            OnTutorialComplete();
            return;
        }
        mCurrentShortIntroVO = _ShortIntroVO.pClip;
        mIsIntroPlaying = true;
        ShowSpeaking(true);
        StartRoutine(After(Speech.End(channel), EndIntro));
    }

    public virtual void OnTutorialStepStart(int inStepIndex, string inStepName) { }

    /// <summary>Called when the introduction has ended, or there is none: it is the child's turn.</summary>
    public virtual void OnTutorialComplete()
    {
        mIsTutorialPlaying = false;
        EnableHint(true);
        PlayPromptVO();
    }

    public virtual void OnIntroVODone() => OnTutorialComplete();

    public virtual void PlayBackgroundMusic()
    {
        if (
            _BackgroundMusic != null
            && SoundChannel.Play(_BackgroundMusic, _BackgroundMusicPoolName, true) is { } channel
        )
            channel.pLoop = true;
        else
            ZVDebug.Log("Sound channel not found for : " + _BackgroundMusicPoolName);
    }

    public virtual void OnRoundComplete()
    {
        if (CanPlayNextRound())
            StartNextRound();
    }

    public virtual void OnGameComplete()
    {
        EnableUiWidgets(false);
        StopIdle();
        EndRound();
    }

    /// <summary>
    /// Called when the child asks for help: plays the help of the game, or says what to do now if there is none, and gives a hint.
    /// </summary>
    public virtual void OnHelp()
    {
        ResetIdle();
        var wasIntroPlaying = mIsIntroPlaying;
        // A second tap doesn't restart the sentence.
        if (!Speech.IsSaying(_HelpVO._Clips) && !pIsBetweenTasks)
            _HelpVO.Play(null);
        // The question that follows the introduction is then cut off as well.
        pIsCutOff |= wasIntroPlaying;
        foreach (var question in pAskedTogether)
            _ContentManager.SetHelpUsed(question);
        if (_HelpVO._Clips.Length == 0)
            SayTask();
        ShowHelp();
    }

    /// <summary>Repeats what the tutorial is waiting for, otherwise the question.</summary>
    private void SayTask()
    {
        if (Speech.IsSaying([.. mPromptVos]))
            return;
        if (_TutorialManager.OrNull()?.RepeatTask() == true || pIsBetweenTasks)
            return;
        if (pNextStep.OrNull() is { } next)
            Speech.Say(next);
        else
            PlayPromptVO();
    }

    public virtual void OnSpeakerClick()
    {
        // The next question would cut it off.
        if (!IsAnswered)
            PlayPromptVO();
        foreach (var question in pAskedTogether)
            _ContentManager.SetInterventionUsed(question);
    }

    public void EnableUiWidgets(bool inEnable)
    {
        mIsPraising &= !inEnable;
        var state = inEnable ? WidgetState.INTERACTIVE : WidgetState.DISABLED;
        if (_UIGameHUD != null)
            _UIGameHUD.pState = state;
        if (_UINavigation != null && _UINavigation.Owner.IsActive)
            _UINavigation.pState = state;
    }

    public bool CanPlayNextRound() => _ContentManager.IsRoundValid();

    public void StartIdle()
    {
        if (_IdleManager != null)
            _IdleManager.StartIdles();
    }

    public void StopIdle()
    {
        if (_IdleManager != null)
            _IdleManager.StopIdles();
    }

    public void ResetIdle()
    {
        if (_IdleManager != null)
            _IdleManager.ResetIdles();
    }

    private static void SetUsual(AudioSequencer sounds, params string[] names)
    {
        if (sounds._Clips.Length == 0)
            sounds._Clips = [.. names.Select(Library.Load<SoundClip>).OfType<SoundClip>()];
    }

    protected static AudioSequencer Voice() => new() { _PoolName = Speech.Pool };

    protected static AudioSequencer Effect() => new() { _PoolName = Effects.Pool };

    /// <summary>
    /// For scenes opened without the map: selects the first game of the curriculum that is played here. If the grade has none, the
    /// questions come from another grade, from a sample or from another game.
    /// </summary>
    private void OnProductMapLoaded(List<UserProductMap>? inMaps)
    {
        if (this == null)
            return;
        var scene = ResourceManager.pCurrentLevel;
        var here = (MiniGamesConfig.pInstance?._MiniGamesInfo ?? [])
            .Where(game => game._GameData._Scene == scene)
            .ToList();
        var nodes = (inMaps ?? []).SelectMany(map => map.All()).ToList();
        OrvaloContentManager.pSelectedGame = nodes.Find(node =>
            here.Exists(game => game._GameData._GameID.Length > 0 && game._GameData._GameID == node.Id)
        ) ?? nodes.Find(node => node.GameName == scene || here.Exists(game => game._Name == node.GameName));
        if (OrvaloContentManager.pSelectedGame == null)
            Borrow(here.Find(game => game._GameData._GameID.Length > 0)?._GameData._GameID, nodes);
        _ContentManager.Init(OnContentLoaded);
    }

    private void Borrow(string? elsewhere, List<UserProductMap> nodes)
    {
        if (elsewhere != null)
        {
            OrvaloContentManager.pSelectedGameID = elsewhere;
        }
        else if (_ContentManager._SampleQuestions is { Length: > 0 } sample)
        {
            OrvaloContentManager.pSelectedGameID = sample;
            _ContentManager.UseLocalContentResponseJSON(true);
        }
        else
        {
            OrvaloContentManager.pSelectedGame = nodes.Find(node => node.GameName == Lender);
        }
    }

    /// <summary>Coroutine that plays the tutorial and ends with it, however that happens.</summary>
    private IEnumerator LeadThroughTutorial(TutorialManager tutorial)
    {
        var latest = Clock.Game + TutorialPatience;
        while (tutorial != null && !tutorial.pIsReady && Clock.Game < latest)
            yield return null;
        if (tutorial != null)
            tutorial.PlayTutorial();
        while (tutorial != null)
            yield return null;
        if (mIsTutorialPlaying)
            OnTutorialComplete();
    }
}
