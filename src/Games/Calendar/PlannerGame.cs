namespace ZVQMiniGames.Calendar;

/// <summary>
/// Base class of the calendar games: the child first completes a month, which isn't reported, then plans it by answering questions.
/// </summary>
public abstract class PlannerGame : QuestionGame
{
    /// <summary>Names of tutorial steps. The controls that they explain flash in the meantime.</summary>
    private const string ArrowStep = "FlashArrowButtons";
    private const string DoneStep = "FlashDoneButton";

    /// <summary>The task of completing the month, which comes before all questions.</summary>
    protected readonly Question mBuild = new()
    {
        Id = "build",
        Answers = [new Answer { Id = "whole", IsCorrectAnswer = true }],
    };

    private bool mIsTold;

    protected abstract Tray pTray { get; }

    /// <summary>Button with which the child says that it has finished.</summary>
    protected abstract UIWidget pDoneButton { get; }

    /// <summary>Number of things that lie in the month.</summary>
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

    /// <summary>Leaves out the step about the scroll arrows if the tray doesn't need any.</summary>
    public override void PlayTutorial()
    {
        if (_TutorialManager != null && !pTray.pHasMore)
            _TutorialManager._TutSteps = Array.FindAll(_TutorialManager._TutSteps, step => step._Name != ArrowStep);
        base.PlayTutorial();
    }

    /// <summary>
    /// Called twice: when the tutorial explains the last button, so that the child can begin, and when it ends. Only the first call counts.
    /// </summary>
    public override void OnTutorialComplete()
    {
        if (mIsTutorialPlaying)
            base.OnTutorialComplete();
    }

    /// <summary>No hint appears while the tutorial explains the done button.</summary>
    public override void PlayHint()
    {
        if (_TutorialManager.OrNull()?.GetStepName() != DoneStep)
            base.PlayHint();
    }

    /// <summary>Shows the question without speaking it if the tutorial has just explained the task.</summary>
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

    /// <summary>Completing the month isn't reported as an answer.</summary>
    public override void SetAnswer(Question? inQuestion, string? inAnswerID, string? inAnswerInput, bool inAttemptDone)
    {
        if (inQuestion != mBuild)
            base.SetAnswer(inQuestion, inAnswerID, inAnswerInput, inAttemptDone);
        else if (inAnswerID == mBuild.Answers![0].Id)
            ForgetMistakes();
    }

    public override SceneObject? FindPlaceFor(SceneObject thing) => base.FindPlaceFor(thing) ?? FindOwnPlace(thing);

    /// <summary>The same for everybody: a child that comes to the end has planned the month.</summary>
    public override int GetScore() => 1;

    /// <summary>Does nothing, as the screens show mistakes in their own way.</summary>
    protected override void FadeWrong() { }

    /// <summary>Includes the number of things in the month, so that each one placed counts as progress, in any order.</summary>
    protected override object? FindState() => base.FindState() is { } state ? (state, pPlaced) : null;

    /// <summary>Sets the lines for the help button and the reminders.</summary>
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
        // The child needs this button last, so it can begin while that is being explained.
        if (stepName == DoneStep)
            OnTutorialComplete();
    }

    private void TutorialStepEnded(int stepIdx, string stepName, bool tutQuit)
    {
        Flash(stepName, false);
        // A child that has already begun doesn't need a hint at once.
        if (stepName == DoneStep && (pPlaced > 0 || _HintManager.OrNull() is { pIsTouched: true }))
            EnableHint(true);
    }

    /// <summary>Also called when the child leaves the tutorial in the middle of a step.</summary>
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
