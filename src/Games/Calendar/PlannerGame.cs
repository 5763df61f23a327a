namespace ZVQMiniGames.Calendar;

/// <summary>A month that is made whole first, which nobody has to know of, and then planned with the questions.</summary>
public abstract class PlannerGame : QuestionGame
{
    /// <summary>Steps of the guide; what they are about shines meanwhile.</summary>
    private const string ArrowStep = "FlashArrowButtons";
    private const string DoneStep = "FlashDoneButton";

    /// <summary>The task to mend the month, which comes before all questions.</summary>
    protected readonly Question mBuild = new()
    {
        Id = "build",
        Answers = [new Answer { Id = "whole", IsCorrectAnswer = true }],
    };

    private bool mIsTold;

    protected abstract Tray pTray { get; }

    /// <summary>Says that all is in its place.</summary>
    protected abstract UIWidget pDoneButton { get; }

    /// <summary>Things that lie in the month.</summary>
    protected abstract int pPlaced { get; }

    protected override void Start()
    {
        base.Start();
        if (_TutorialManager == null)
            return;
        _TutorialManager._StepStartedEvent += TutorialStepStarted;
        _TutorialManager._StepEndedEvent += TutorialStepEnded;
        _TutorialManager._WaitEnd += StopFlashing;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        if (_TutorialManager == null)
            return;
        _TutorialManager._StepStartedEvent -= TutorialStepStarted;
        _TutorialManager._StepEndedEvent -= TutorialStepEnded;
        _TutorialManager._WaitEnd -= StopFlashing;
    }

    /// <summary>Where everything is in sight, there are no arrows to tell of.</summary>
    public override void PlayTutorial()
    {
        if (_TutorialManager != null && !pTray.pHasMore)
            _TutorialManager._TutSteps = Array.FindAll(_TutorialManager._TutSteps, step => step._Name != ArrowStep);
        base.PlayTutorial();
    }

    /// <summary>The child begins before the guide has ended.</summary>
    public override void OnTutorialComplete()
    {
        if (mIsTutorialPlaying)
            base.OnTutorialComplete();
    }

    /// <summary>While the guide speaks of the tick, no hand shows something else.</summary>
    public override void PlayHint()
    {
        if (_TutorialManager.OrNull()?.GetStepName() != DoneStep)
            base.PlayHint();
    }

    /// <summary>What the guide has said needn't be said again at once.</summary>
    public override void PlayPromptVO(Question inQuestion)
    {
        if (mIsTold)
        {
            LoadPromptVO(inQuestion.Parts, true);
            ShowSpeaking(false);
        }
        else
        {
            base.PlayPromptVO(inQuestion);
        }
        mIsTold = false;
    }

    /// <summary>Mending isn't reported.</summary>
    public override void SetAnswer(Question? inQuestion, string? inAnswerID, string? inAnswerInput, bool inAttemptDone)
    {
        if (inQuestion != mBuild)
            base.SetAnswer(inQuestion, inAnswerID, inAnswerInput, inAttemptDone);
        else if (inAnswerID == mBuild.Answers![0].Id)
            ForgetMistakes();
    }

    public override SceneObject? FindPlaceFor(SceneObject thing) => base.FindPlaceFor(thing) ?? FindOwnPlace(thing);

    /// <summary>One for everybody: a child that comes to the end has planned the month.</summary>
    public override int GetScore() => 1;

    /// <summary>The screens show more than that.</summary>
    protected override void FadeWrong() { }

    /// <summary>Each thing in the month is a step, in whatever order they come.</summary>
    protected override object? FindState() => base.FindState() is { } state ? (state, pPlaced) : null;

    /// <summary>What the help button and the reminders say from now on.</summary>
    protected void SetVoices(SoundClip[] help, SoundClip[] idle)
    {
        _HelpVO._Clips = help;
        if (_IdleManager != null && idle.Length > 0)
            _IdleManager._VOs = idle;
    }

    private void TutorialStepStarted(int stepIdx, string stepName)
    {
        mIsTold = true;
        Flash(stepName, true);
        // The tick is needed last: nobody has to wait for that.
        if (stepName == DoneStep)
            OnTutorialComplete();
    }

    private void TutorialStepEnded(int stepIdx, string stepName, bool tutQuit)
    {
        Flash(stepName, false);
        // Who has begun by itself needs no hand at once.
        if (stepName == DoneStep && (pPlaced > 0 || _HintManager.OrNull() is { pIsTouched: true }))
            EnableHint(true);
    }

    /// <summary>Also when the child leaves the guide in the middle of a step.</summary>
    private void StopFlashing()
    {
        Flash(ArrowStep, false);
        Flash(DoneStep, false);
    }

    private void Flash(string step, bool flash)
    {
        if (step == ArrowStep)
            pTray.FlashScrollArrows(flash);
        else if (step == DoneStep)
            Tray.Flash(pDoneButton, flash);
    }
}
