namespace ZVQMiniGames.Recognition.Letters;

/// <summary>
/// Manager of the balloon game: the child bursts balloons that carry examples for the question, and hears what each one is. No answer is
/// wrong.
/// </summary>
public class GameManager : MiniGameManager
{
    public UIMain _UIMain;
    public Grade _DefaultGameDataGrade;
    public GameDataConfig _GameDataConfig;

    /// <summary>Said when all balloons of a question have burst.</summary>
    public AudioSequencer _OnCompleteVO = Voice();
    public int _NumAnswersToReveal;
    public float _AnswerPopScale = 1.8f;

    private Grade mGrade;
    private bool mIsOver;
    private bool mIsHeard;

    public GameData? pGameData =>
        Array.Find(_GameDataConfig._GameData, data => data._Grade == mGrade)
        ?? Array.Find(_GameDataConfig._GameData, data => data._Grade == _DefaultGameDataGrade);

    protected override void Start()
    {
        base.Start();
        mGrade = (ProductSettings.pInstance as ProductSettingsZVQ)?._Grade ?? _DefaultGameDataGrade;
        _UIMain._SetAnswer += SetAnswer;
        _UIMain._UIGameHUD.pState = WidgetState.NOT_INTERACTIVE;
        if (pGameData is { } data)
            _UIMain._MinClicksRequired = data._LevelData._MinimumImagesToClick;
        else
            Log.Error("DataConfigFile Not Found");
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        _UIMain._SetAnswer -= SetAnswer;
    }

    public override void OnContentLoaded(UserQuestionResponse inQuestionResponse)
    {
        base.OnContentLoaded(inQuestionResponse);
        SetupQuestions();
    }

    public override void SetupQuestions()
    {
        base.SetupQuestions();
        mIsOver = mIsHeard = false;
        if (BeginQuestion() is not { } question)
            return;
        PlayPromptVO(question);
        _NumAnswersToReveal = Math.Min(question.Answers?.Count ?? 0, _UIMain.pWidgetPool.Count);
        _UIMain.SetQuestion(question, _NumAnswersToReveal);
        StartIdle();
        if (!mIsTutorialPlaying)
            LetBalloonsRise();
    }

    public override void OnGameComplete()
    {
        base.OnGameComplete();
        _UIMain.ShowAllBalloons();
    }

    public override void OnTutorialComplete()
    {
        base.OnTutorialComplete();
        if (mQuestion != null)
            LetBalloonsRise();
    }

    public override void OnPromptDone(bool inCompleted)
    {
        base.OnPromptDone(inCompleted);
        mIsHeard |= inCompleted;
    }

    /// <summary>Cuts the question short when a balloon is tapped; otherwise the balloon's name would cut it off in mid-sentence.</summary>
    public void StopAsking() => Speech.Stop([.. mPromptVos]);

    /// <summary>Repeats the question once if a tap has cut it short.</summary>
    public void AskUnheard()
    {
        if (mIsHeard || mIsOver || mQuestion == null)
            return;
        mIsHeard = true;
        LoadPromptVO(mQuestion.Parts, false);
        PlayPromptVO();
    }

    /// <summary>Ends the question and loads the next one, after the closing line if no balloon is left.</summary>
    public void ProcessGameCompletion()
    {
        if (mIsOver)
            return;
        mIsOver = true;
        LockAtTheEnd();
        if (_UIMain.pWidgetPool.Exists(balloon => balloon.IsActive && !balloon.pPopped))
            SetupQuestions();
        else
            StartRoutine(After(Speech.End(_OnCompleteVO.Play(null) as SoundChannel), SetupQuestions));
    }

    public void ShowRewardDB()
    {
        _UIMain.HideContentWidgets();
        if (_UIMain._NextButton != null)
            _UIMain._NextButton.pState = WidgetState.DISABLED;
        StopIdle();
        SetupQuestions();
    }

    /// <summary>Returns null for a wrong move, as every balloon is right.</summary>
    public override (SceneObject What, SceneObject? Where)? FindMove(bool isRight) =>
        isRight
        && _UIMain.pWidgetPool.Find(balloon =>
            balloon.IsActive
            && balloon.pVisible
            && balloon.pInteractableInHierarchy
            && !balloon.pPopped
            && IsWidgetInsideCircle(balloon)
            && !balloon.Get<BalloonArea>()!.pIsCovered
        )
            is { } shown
            ? (shown.Owner, null)
            : null;

    /// <summary>Holds the balloons still while the hand points at one; they can be tapped all the same.</summary>
    public override void PlayHint()
    {
        if (FindMove(true) != null)
            _UIMain.HoldBalloons(true);
        base.PlayHint();
    }

    public override void OnHintComplete(HintStep inHintStep)
    {
        base.OnHintComplete(inHintStep);
        _UIMain.HoldBalloons(false);
    }

    public override void OnHintInterrupt()
    {
        base.OnHintInterrupt();
        _UIMain.HoldBalloons(false);
    }

    /// <summary>True if the balloon is near the middle and clear of the question, where the hint's hand can point at it.</summary>
    public bool IsWidgetInsideCircle(AnswerWidget balloon)
    {
        var area = Screen.SafeArea.Size;
        var place = balloon.GetScreenPosition();
        return Vector2.Distance(place, area / 2) < area.Y / 2.5f && place.Y < area.Y * .75f;
    }

    private void LetBalloonsRise()
    {
        _UIMain.pState = _UIMain._UIGameHUD.pState = WidgetState.INTERACTIVE;
        _UIMain.ShowAnswers();
    }
}
