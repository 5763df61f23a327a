namespace ZVQMiniGames.Popup;

using System.Collections;
using System.Globalization;

/// <summary>PopUp: answers pop up from their hiding places, and the child taps all the right ones. Each round is a little faster.</summary>
public partial class GameManager : MiniGameManager
{
    private const string LevelKey = "MatchUpLevel";

    /// <summary>Percentage points by which each wrong tap makes right answers more frequent.</summary>
    private const int HelpForMiss = 15;

    /// <summary>Seconds between the question and the first name. Without them, it sounds like "after Monday, Sunday, Friday".</summary>
    private const float AfterQuestion = .7f;

    /// <summary>Shortest time between the loss of the last life and the end of the game, in seconds.</summary>
    private const float LostPause = 2;

    public Grade _DefaultGameDataGrade;
    public UIHUD _UiHUD;

    /// <summary>Speeds in units per second, despite the names.</summary>
    public float _MoveToRevealTime = 1000;
    public float _MoveToHideTime = 1000;
    public GameDataConfig _GameDataConfig;

    /// <summary>Star that flies from a right answer to the score, and the effect when it arrives.</summary>
    public Template? _ScoreMovingParticle;
    public Template? _ScoreExplodeParticle;
    public float _ScoreMoveSpeed = 500;
    public List<SoundClip> _RevealSFX;
    public AnswerBox[] _AnswerBoxItems;
    public AudioSequencer _WinVO = Voice();
    public AudioSequencer _LoseVO = Voice();

    /// <summary>Starts the first question while the introduction is still spoken.</summary>
    public bool m_StartQuestionOnTutorial;

    private readonly List<int> mCorrectAnswers = [];
    private readonly List<int> mWrongAnswers = [];
    private int mCorrectAnswersNeeded = 5;
    private int mCorrectAnswersFound;
    private int mLivesLeft;
    private bool mIsStartingQuestion;
    private int mQuestionEndCount;

    /// <summary>True until a moment after the question. Nothing is named in that time, and only one answer appears.</summary>
    private bool mIsBeingAsked;
    private Grade mGrade;
    private LevelData[] mLevels = [];
    private float mCorrectPercentage;
    private UserQuestionResponse? mQuestions;

    public GameData? pGameData =>
        Array.Find(_GameDataConfig._GameData, data => data._Grade == mGrade)
        ?? Array.Find(_GameDataConfig._GameData, data => data._Grade == _DefaultGameDataGrade);

    /// <summary>Saved in the child's record; never above the last level.</summary>
    public int pLevel
    {
        get => Math.Clamp(mPairData?.GetIntValue(LevelKey, 0) ?? 0, 0, Math.Max(mLevels.Length - 1, 0));
        set => mPairData?.SetValueAndSave(LevelKey, value.ToString(CultureInfo.InvariantCulture));
    }

    private LevelData Level => mLevels.Length > 0 ? mLevels[pLevel] : new LevelData();

    protected override void Start()
    {
        base.Start();
        _UiHUD.OnAnswerBoxSelected += OnAnswerBoxSelected;
        _UiHUD.pState = WidgetState.NOT_INTERACTIVE;
        mGrade = (ProductSettings.pInstance as ProductSettingsZVQ)?._Grade ?? _DefaultGameDataGrade;
        foreach (var box in _AnswerBoxItems)
        {
            box._RevealSFX = _RevealSFX;
            box.OnPreRevealEnd += OnAnswerBoxPreReveal;
            // The first one appears while the question is asked. The others wait for its end, so that each can be named.
            box.MayShow = () =>
                !Speech.pIsSpeaking && !mIsBeingAsked
                || mQuestion?.Answers?.Exists(IsReadAloud) != true
                || !Array.Exists(_AnswerBoxItems, other => other.pIsSeen);
            box.MayHide = one =>
                !IsRight(one)
                || Array.Exists(_AnswerBoxItems, other => other != one && other.pIsSeen && IsRight(other));
        }
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        _UiHUD.OnAnswerBoxSelected -= OnAnswerBoxSelected;
    }

    public override void OnContentLoaded(UserQuestionResponse inQuestionResponse)
    {
        mQuestions = inQuestionResponse;
        SetUpLevel();
        mCorrectAnswersNeeded = Math.Max(inQuestionResponse.GameSetup?.CorrectAnswer ?? mCorrectAnswersNeeded, 1);
        base.OnContentLoaded(inQuestionResponse);
        if (m_StartQuestionOnTutorial)
            SetupQuestions();
    }

    public override void OnTutorialComplete()
    {
        if (!m_StartQuestionOnTutorial)
        {
            _UiHUD.SetLives(Level._NumLife);
            _UiHUD.SetScore(mScore);
            SetupQuestions();
        }
        base.OnTutorialComplete();
    }

    public override void OnIntroVODone()
    {
        base.OnIntroVODone();
        _UiHUD.StopSpeakerAnimation();
    }

    public override void SetupQuestions()
    {
        base.SetupQuestions();
        foreach (var box in _AnswerBoxItems.Where(box => box.pActivated))
            box.Deactivate();
        DisplayNextQuestion();
    }

    public override void OnQuestionLoaded(Question? inQuestion)
    {
        mQuestion = inQuestion;
        if (inQuestion == null)
            return;
        inQuestion.StartAttempt();
        LoadPromptVO(inQuestion.Parts, true);
        mIsStartingQuestion = true;
        mIsBeingAsked = true;
        if (!mIsTutorialPlaying)
        {
            foreach (var box in _AnswerBoxItems)
                box.Reset();
            PlayPromptVO();
        }
        SortAnswers(inQuestion.Answers ?? []);
        foreach (var box in _AnswerBoxItems)
            box.InitAnswerBox(_MoveToRevealTime, _MoveToHideTime, Level._MinAnswerHideTime, Level._MaxAnswerHideTime);
        ShowQuestion(inQuestion);
        mLivesLeft = Level._NumLife;
        _UiHUD.SetLives(mLivesLeft);
        ActivateAnswerBox();
    }

    /// <summary>Names the answer that has appeared while the question was being asked.</summary>
    public override void OnPromptDone(bool inCompleted)
    {
        base.OnPromptDone(inCompleted);
        mIsBeingAsked = inCompleted;
        if (inCompleted)
            CallLater(nameof(NameFirst), AfterQuestion);
    }

    public override void StartNextRound()
    {
        if (pLevel < mLevels.Length - 1)
            pLevel++;
        StartNextQuestion();
    }

    public override void OnGameComplete()
    {
        EnableUiWidgets(false);
        StopIdle();
        var isWon = !IsLivesAllowed() || mLivesLeft > 0;
        (isWon ? _WinVO : _LoseVO).Play(null);
        if (isWon)
            ShowEverybody();
        SetResult(isWon);
    }

    public override void OnPlayAgain()
    {
        base.OnPlayAgain();
        mScore = 0;
        _UiHUD.SetScore(0);
        mLivesLeft = Level._NumLife;
        _UiHUD.pVisible = true;
        mHintedBox = null;
    }

    public void SetUpLevel()
    {
        if (pGameData is { } data)
        {
            mLevels = data._LevelData;
            mCorrectPercentage = data._CorrectAnswerDisplayPercentage;
        }
    }

    public bool IsLivesAllowed() => Level._NumLife > 0;

    public bool IsLevelComplete() => _ContentManager.IsRoundComplete();

    public void StartQuestion() => DisplayNextQuestion();

    public void ActivateAnswerBox()
    {
        if (!mIsStartingQuestion)
            return;
        mIsStartingQuestion = false;
        foreach (var box in _AnswerBoxItems)
            box.Activate();
        StartIdle();
        _UiHUD.pState = WidgetState.INTERACTIVE;
    }

    /// <summary>
    /// Picks the next answer to show. If no right or no wrong one is in sight, that kind comes next; otherwise chance decides, and mistakes
    /// make right answers more likely. The same answer is shown twice only if there is no other.
    /// </summary>
    public AnswerContentAsset? GetRandomAnswerContent()
    {
        var seen = _AnswerBoxItems.Where(box => box.pIsSeen).ToList();
        var wantsCorrect =
            !seen.Exists(IsRight)
            || (mMisses > 0 || !seen.TrueForAll(IsRight))
                && mCorrectPercentage + mMisses * HelpForMiss > Chance.Range(0, 100);
        var indices =
            wantsCorrect && mCorrectAnswers.Count > 0 || mWrongAnswers.Count == 0 ? mCorrectAnswers : mWrongAnswers;
        if (indices.Count == 0)
            return null;
        bool IsHidden(int index) => !seen.Exists(box => box.pAnswer!.Name == mQuestion!.Answers![index].Name);
        var hidden = indices.FindAll(IsHidden);
        if (hidden.Count == 0)
            hidden = [.. mCorrectAnswers.Concat(mWrongAnswers).Where(IsHidden)];
        if (hidden.Count == 0)
            hidden = indices;
        return ContentOf(mQuestion!.Answers![hidden[Chance.Range(0, hidden.Count)]]);
    }

    public void OnAnswerBoxPreReveal(AnswerBox box)
    {
        if (mQuestion == null || GetRandomAnswerContent() is not { } content)
            return;
        box.SetAnswerContent(content);
        if (!mIsBeingAsked)
            SayName(box);
    }

    public void OnAnswerBoxSelected(AnswerBox box, PointerEvent? eventData)
    {
        ResetIdle();
        mIsBeingAsked = false;
        var isCorrect = box.ProcessAnswerSelected(eventData);
        var praise = isCorrect ? FindPraise() : null;
        SetAnswer(mQuestion, box.pAnswer?.Id, null, true);
        if (isCorrect)
            OnCorrectAnswer(box, praise);
        else
            OnWrongAnswer(box);
    }

    /// <summary>Starts the next question: after all boxes have closed, or at once if a new round begins.</summary>
    public void StartNextQuestion()
    {
        StopIdle();
        var count = mQuestions?.Rounds?.ElementAtOrDefault(_ContentManager.pRoundIndex)?.Questions?.Count ?? 0;
        if (_ContentManager.pQuestionIndex != -1 && _ContentManager.pQuestionIndex < count - 1)
            PlayQuestionEndAnim();
        else
            DisplayNextQuestion();
    }

    public void PlayQuestionEndAnim()
    {
        mQuestionEndCount = 0;
        foreach (var box in _AnswerBoxItems)
        {
            box.Reset();
            box.PlayQuestionEndAnim(OnQuestionEndAnimComplete);
        }
    }

    public void OnQuestionEndAnimComplete()
    {
        if (++mQuestionEndCount < _AnswerBoxItems.Length)
            return;
        mQuestionEndCount = 0;
        SetupQuestions();
    }

    /// <summary>True for days and months: children learn their order before they can read their names.</summary>
    private static bool IsReadAloud(Answer? answer) =>
        answer.FindPart(AssetType.Sound)?.Name?.Split('-')[0] is "day" or "month";

    private void NameFirst()
    {
        mIsBeingAsked = false;
        if (Array.FindAll(_AnswerBoxItems, box => box.pIsSeen) is [var first])
            SayName(first);
    }

    private static void SayName(AnswerBox box)
    {
        if (IsReadAloud(box.pAnswer) && !Speech.pIsSpeaking)
            Speech.Say(box.pAnswer.GetChosenName());
    }

    private static AnswerContentAsset ContentOf(Answer answer) =>
        new()
        {
            pAnswer = answer,
            _Texture = answer.GetPicture(),
            _Text = answer.GetText(),
            _IsCorrectAnswer = answer.IsCorrectAnswer,
        };

    /// <summary>Everybody comes out once more, with something that was right.</summary>
    private void ShowEverybody()
    {
        // The card of the last question wouldn't fit all of them.
        _UiHUD.SetQuestion(null, "");
        foreach (var (box, answer) in _AnswerBoxItems.Zip(pAllRight))
            box.StayOut(ContentOf(answer));
        // A disabled screen would fade them.
        _UiHUD.pState = WidgetState.NOT_INTERACTIVE;
    }

    private static bool IsRight(AnswerBox box) => box.pAnswer is { IsCorrectAnswer: true };

    private void OnWrongAnswer(AnswerBox box)
    {
        _WrongSFX.Play(null);
        var comfort = SayWrong(box.pAnswer.GetChosenName());
        if (!IsLivesAllowed() || mLivesLeft == 0)
            return;
        _UiHUD.PlayLifeLooseAnimation();
        if (--mLivesLeft > 0)
            return;
        CloseBoxes();
        StartRoutine(Lose(comfort));
    }

    private IEnumerator Lose(Wait comfort)
    {
        yield return Wait.Seconds(LostPause);
        yield return comfort;
        OnGameComplete();
    }

    private void OnCorrectAnswer(AnswerBox box, SoundClip? praise)
    {
        _CorrectSFX.Play(null);
        Speech.Say(box.pAnswer.GetChosenName(), praise);
        mCorrectAnswersFound++;
        FlyToScore(box);
        if (mCorrectAnswersFound != mCorrectAnswersNeeded)
            return;
        CloseBoxes();
        CallLater(nameof(StartNextQuestion), ReactionTime);
    }

    private void CloseBoxes()
    {
        CancelWaitingPrompt();
        _UiHUD.pState = WidgetState.NOT_INTERACTIVE;
        foreach (var box in _AnswerBoxItems)
            box.OnCorrectAnswersAttemptSuccess();
    }

    private void SortAnswers(List<Answer> answers)
    {
        mCorrectAnswersFound = 0;
        mCorrectAnswers.Clear();
        mWrongAnswers.Clear();
        for (var i = 0; i < answers.Count; i++)
            (answers[i].IsCorrectAnswer ? mCorrectAnswers : mWrongAnswers).Add(i);
    }
}
