namespace ZVQMiniGames.StickerBook;

using ZVQMiniGames.SearchMode;

/// <summary>Tutorial of the sticker book on the first visit, and the reminder that follows once.</summary>
public partial class ABCBook
{
    public TutorialManager? _TutorialManager;
    public UiSkipTutorial? _UiSkipTutorial;
    public SoundClip? _IdleTutorialClip;

    /// <summary>Delay in seconds between the tutorial and the reminder.</summary>
    public float _TimeToPlayIdleTutorialClip = 20;

    private bool mIsReminderDue;
    private float mReminderTime;

    /// <summary>Called when the child has pressed the skip button. No reminder follows.</summary>
    public void TutorialSkipped()
    {
        mIsReminderDue = false;
        _TutorialManager = null;
        EndGuide();
    }

    private void ListenToGuide()
    {
        if (_UiSkipTutorial != null)
        {
            _UiSkipTutorial.AddMessageObject(Owner);
            _UiSkipTutorial.SetVisibilityForSkipButton(false);
        }
        if (_TutorialManager == null)
            return;
        _TutorialManager._StepStartedEvent += OnTutStepStartEvent;
        _TutorialManager._StepEndedEvent += OnTutStepEndEvent;
        _TutorialManager._WaitEnd += OnTutEnd;
    }

    private void RemindOnce()
    {
        if (!mIsReminderDue)
            return;
        mReminderTime += Clock.Delta;
        if (mReminderTime < _TimeToPlayIdleTutorialClip)
            return;
        mIsReminderDue = false;
        // Don't talk over a modal screen, such as the reward after the last page.
        if (UI._GlobalExclusiveUI == null)
            _GameManager.PlayVO(_IdleTutorialClip, null);
    }

    private void OnTutStepStartEvent(int stepIndex, string stepName)
    {
        if (_UiSkipTutorial != null)
            _UiSkipTutorial.SetVisibilityForSkipButton(true);
        ZVDebug.Log($"Started : {stepIndex}, {stepName}");
        pState = WidgetState.NOT_INTERACTIVE;
        if (stepIndex < 2)
            SetState(mClearButton, WidgetState.DISABLED);
        if (FindMenuSticker() != null)
            _GameManager.PlayHint();
    }

    private void OnTutStepEndEvent(int stepIndex, string stepName, bool quit) =>
        ZVDebug.Log($"Ended : {stepIndex}, {stepName}");

    private void OnTutEnd()
    {
        if (_TutorialManager == null)
            return;
        mIsReminderDue = true;
        EndGuide();
    }

    private void EndGuide()
    {
        if (_UiSkipTutorial != null)
            _UiSkipTutorial.SetVisibilityForSkipButton(false);
        pState = WidgetState.INTERACTIVE;
    }
}
