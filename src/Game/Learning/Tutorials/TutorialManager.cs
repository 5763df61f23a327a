namespace DEZidaz;

using System.Collections;
using System.Globalization;

/// <summary>
/// Tutorial that leads the child through a screen or a scene step by step: it speaks, shows a board, enables and disables widgets, and
/// waits for what the step requires. The progress is saved; a completed tutorial destroys itself.
/// </summary>
/// <remarks>
/// A step ends when the condition of its handler is met, by the board's button, by <see cref="OnUserEventDone"/> or, without buttons, after
/// its voice-over. At the end of the tutorial, all screens are enabled again, <see cref="_TutorialCompleteEvent"/> and
/// <see cref="_WaitEnd"/> are raised, and the object is destroyed.
/// </remarks>
public partial class TutorialManager : Component
{
    private const float BlinkPeriod = .5f;

    /// <summary>
    /// Timeout for steps that end with their voice-over, in seconds of silence: it may have been interrupted, or may never have played.
    /// </summary>
    private const float LongestSilence = 2;

    /// <summary>Shortest silence before a step is repeated, in seconds.</summary>
    private const float PauseBeforeRepeat = 2;

    /// <summary>Called when any tutorial shows or closes its board.</summary>
    public static TutorialDialogShow? OnTutorialDialogShowEvent;

    /// <summary>Called periodically to show and hide blinking elements. Belongs to the step that started last.</summary>
    public static BlinkTextEvent? _BlinkEvent;
    public static SceneObject? _CurrentActiveTutorialObject;

    /// <summary>If false, no tutorial saves anything.</summary>
    public static bool _Save = true;

    /// <summary>Name of the pair data (the child's stored values) that holds the progress.</summary>
    public string _PairDataKey = "Tutorial";

    /// <summary>Key of the current step in the pair data; also the name of the tutorial in the list of completed ones.</summary>
    public string _TutIndexKeyName;
    public TutorialStep[] _TutSteps;
    public bool _CanRepeatOnIdle = true;

    /// <summary>Idle time after which a step is repeated, in seconds.</summary>
    public float _IdleRepeatInterval = 30;
    public WaitEndEvent? _WaitEnd;
    public Action? _TutStartEvent;
    public bool _IsSavedStepToBeLoaded = true;
    public StepStartedEvent? _StepStartedEvent;
    public StepEndedEvent? _StepEndedEvent;
    public TutorialCompleteEvent? _TutorialCompleteEvent;

    /// <summary>Key of the number of times that the tutorial has been shown.</summary>
    public string _RecordIdxName;

    /// <summary>Number of times after which the tutorial counts as completed, however it ended.</summary>
    public int _MaxTimesToBeShown = 1;

    protected ObjectStatus? mStatus;
    protected int mCurrentTutIndex;
    protected PairData? mPairData;
    protected TutorialStepHandler? mTutorialStepHandler;
    private Phase mPhase;
    private float mIdleRepeatTimer;
    private float mSilence;
    private bool mIsFetchingVoice;
    private int mTimesShown;

    static TutorialManager() =>
        Stage.Resetting += () =>
        {
            OnTutorialDialogShowEvent = null;
            _BlinkEvent = null;
            _CurrentActiveTutorialObject = null;
            _Save = true;
        };

    /// <summary>State of the tutorial as a whole, regardless of the current step.</summary>
    private enum Phase
    {
        /// <summary>Not started yet, or paused.</summary>
        Paused,

        /// <summary>To be started as soon as the board is loaded.</summary>
        AwaitsBoard,
        Playing,

        /// <summary>Playing, and started together with its board.</summary>
        Shown,

        /// <summary>All steps have been seen or skipped; only the clean-up is left.</summary>
        Completed,
    }

    public TutorialStep[] TutSteps => _TutSteps;
    public bool CanRepeatOnIdle => _CanRepeatOnIdle;

    /// <summary>
    /// True once the child's progress is loaded. If started earlier, the tutorial would jump there in the middle of a step.
    /// </summary>
    public bool pIsReady { get; private set; }
    public bool pIsTutorialPaused => mPhase is Phase.Paused or Phase.AwaitsBoard;

    protected bool mCompletedTutorial => mPhase == Phase.Completed;

    protected TutorialStep? pCurrentStep =>
        mCurrentTutIndex >= 0 && mCurrentTutIndex < _TutSteps.Length ? _TutSteps[mCurrentTutIndex] : null;

    protected override void OnCreate()
    {
        FilterStepsByPlatform();
        if (TutorialComplete())
        {
            DeleteInstance();
            return;
        }
        LoadBoardTemplate();
        CanPlayTutorial();
    }

    protected override void Start()
    {
        mStatus = Get<ObjectStatus>();
        PairDataConfig.pInstance?.Load(_PairDataKey, OnPairDataLoaded, null);
        StartRoutine(Blink());
    }

    protected override void Update()
    {
        if (!pIsReady && mPairData != null)
        {
            pIsReady = true;
            InitializePairDataValues();
        }
        if (!pIsTutorialPaused && pCurrentStep is { } step)
            GoOnWithTime(step);
        mTutorialStepHandler?.StepUpdate();
    }

    protected override void LateUpdate() => mTutorialStepHandler?.StepLateUpdate();

    protected override void OnDisable() => _BlinkEvent = null;

    protected override void OnSceneLoaded(string name, bool added) => _BlinkEvent = null;

    /// <summary>Called by the level when it is completely loaded.</summary>
    public virtual void OnLevelReady() { }

    public virtual void InitializePairDataValues()
    {
        if (_IsSavedStepToBeLoaded)
            mCurrentTutIndex = mPairData!.GetIntValue(_TutIndexKeyName, 0);
        mCurrentTutDBIndex = mCurrentTutIndex;
        if (mStatus != null)
            mStatus.pIsReady = true;
    }

    public virtual void Save()
    {
        if (!_Save || mPairData == null || mCurrentTutIndex < 0)
            return;
        if (pCurrentStep is null or { _SaveProgress: true })
            mPairData.SetValueAndSave(_TutIndexKeyName, Text(mCurrentTutIndex));
    }

    /// <summary>Repeats the voice-over of the current step. Returns false after the last step.</summary>
    public virtual bool PlayHelpVO()
    {
        if (pCurrentStep is not { } step)
            return false;
        PlayTutorialStepVO(step);
        return true;
    }

    /// <summary>
    /// Repeats what the current step asks the child to do; a step that ends by itself goes on. Returns false if the tutorial isn't playing.
    /// </summary>
    public bool RepeatTask()
    {
        if (pIsTutorialPaused || pCurrentStep is not { } step)
            return false;
        var isAwaitingChild =
            step._WaitForUserEvent && step._StepDetails._StepType != TutorialStepTypes.STEP_TYPE_TIMED_STEP;
        // A second tap doesn't restart the sentence.
        if (isAwaitingChild && !Speech.IsSaying(step._VO))
            PlayTutorialStepVO(step);
        return true;
    }

    /// <summary>Called on sound events: the end of the voice-over ends a step that waits for nothing else.</summary>
    public virtual void OnSnEvent(SoundEvent inEvent)
    {
        if (
            inEvent.mType == SoundEventType.END
            && pCurrentStep is { } step
            && EndsWithVoice(step)
            && SoundChannel.ClipCompare(inEvent.mClip, step._VO)
        )
            LeaveSpokenStep();
    }

    public virtual bool TutorialComplete() => UserState.TutorialComplete(_TutIndexKeyName);

    public virtual void PauseTutorial()
    {
        mPhase = Phase.Paused;
        SoundChannel.StopPool(Speech.Pool);
    }

    public virtual void PlayTutorial()
    {
        if (mPhase != Phase.Shown)
            mPhase = Phase.Playing;
        _TutStartEvent?.Invoke();
        StartTutorialStep();
    }

    /// <summary>Ends the current step and starts the next one, or ends the tutorial after the last.</summary>
    public virtual void StartNextTutorial()
    {
        _StepEndedEvent?.Invoke(mCurrentTutIndex, GetStepName() ?? "", false);
        mCurrentTutDBIndex = ++mCurrentTutIndex;
        RemoveBoardExclusive();
        if (mCurrentTutIndex < _TutSteps.Length)
        {
            StartTutorialStep();
            return;
        }
        mPhase = Phase.Completed;
        CloseSkipDialog();
        // The board answers with "OnGenericInfoBoxExit", which ends the tutorial.
        if (mTutorialDB != null)
            mTutorialDB.Exit();
        else
            Exit();
    }

    public virtual void StartTutorialStep()
    {
        if (pIsTutorialPaused)
            return;
        WaitAnew();
        mCurrentTutIndex = Math.Max(mCurrentTutIndex, 0);
        mCurrentTutDBIndex = mCurrentTutIndex;
        if (pCurrentStep is not { } step)
            return;
        // A step without a voice-over doesn't interrupt others.
        if (step._VO != null || step._VO_URL.Length > 0)
            SoundChannel.StopPool(Speech.Pool);
        SetupTutorialStep();
        _StepStartedEvent?.Invoke(mCurrentTutIndex, step._Name);
    }

    public virtual void SetupTutorialStep()
    {
        var step = pCurrentStep!;
        if (mTutorialStepHandler != null)
        {
            if (mTutorialStepHandler.pTutStep == step)
                mTutorialStepHandler.pIsRewardDue = false;
            mTutorialStepHandler.FinishTutorialStep();
        }
        Save();
        mTutorialMsg = FormatText(step);
        PlayTutorialStepVO(step);
        if (mTutorialDBObj != null)
            ShowTutorialDB();
        else
            UICursorManager.SetCursor(UICursorManager.DefaultCursor, true);
        mTutorialStepHandler = TutorialStepHandler.InitTutorialStepHandler(step);
        mTutorialStepHandler._StepProgressCallback += StepProgressCallback;
        mTutorialStepHandler.SetupTutorialStep();
        SpecificTutorialActions();
    }

    /// <summary>Override for actions that only one tutorial performs in a step.</summary>
    public virtual void SpecificTutorialActions() { }

    /// <summary>Goes on to the next step if <paramref name="tutorialStep"/> is the current one.</summary>
    public virtual void OnUserEventDone(int tutorialStep)
    {
        if (tutorialStep == mCurrentTutIndex)
            StartNextTutorial();
    }

    public virtual void DisableOrEnableAllItems(UI? screen, bool disables)
    {
        if (screen == null)
            return;
        foreach (var widget in screen.pChildWidgets)
            widget.pState = disables ? WidgetState.DISABLED : WidgetState.INTERACTIVE;
    }

    /// <summary>Enables all screens again that a step may have disabled.</summary>
    public virtual void EnableAllItems()
    {
        foreach (var address in _TutSteps.SelectMany(step => step._Interfaces).Select(one => one._Interface).Distinct())
        {
            if (TutorialStepHandler.ResolveInterface(address) is not { } screen)
                continue;
            DisableOrEnableAllItems(screen, false);
            screen.pState = WidgetState.INTERACTIVE;
        }
    }

    public virtual void Exit()
    {
        Speech.Stop(pCurrentStep?._VO);
        mTutorialStepHandler?.FinishTutorialStep();
        EnableAllItems();
        OnTutorialDialogShowEvent?.Invoke(false);
        RemoveBoard();
        RestoreUI();
        mTimesShown++;
        if (mCompletedTutorial || mTimesShown >= _MaxTimesToBeShown)
        {
            if (_Save)
                UserState.AddTutorial(_TutIndexKeyName);
            _TutorialCompleteEvent?.Invoke();
        }
        if (_Save && mPairData != null && _RecordIdxName.Length > 0 && _MaxTimesToBeShown > 1)
            mPairData.SetValueAndSave(_RecordIdxName, Text(mTimesShown));
        _WaitEnd?.Invoke();
        DeleteInstance();
    }

    /// <summary>Override to restore what only one tutorial has changed.</summary>
    public virtual void RestoreUI() { }

    public virtual void DeleteInstance() => Destroy(Owner);

    public virtual void ShowTutorial() => ShowTutorial(0, true);

    /// <summary>Starts the tutorial with its board, or waits until that is loaded.</summary>
    public virtual void ShowTutorial(int id, bool setExclusive)
    {
        if (IsShowingTutorial())
            return;
        if (_TutorialDBRes.Length > 0 && mTutorialDBObj == null)
        {
            mPhase = Phase.AwaitsBoard;
            return;
        }
        mPhase = Phase.Shown;
        _CurrentActiveTutorialObject = Owner;
        UICursorManager.SetCursor("Loading", true);
        PlayTutorial();
    }

    /// <summary>Starts a tutorial that has been waiting for its board.</summary>
    public void CanPlayTutorial()
    {
        if (mPhase == Phase.AwaitsBoard)
            ShowTutorial();
    }

    /// <summary>Notifies a step that waits for an event of the game, such as "PurchaseDone".</summary>
    public virtual void TutorialManagerAsyncMessage(string message)
    {
        if (mTutorialStepHandler is TutorialStepHandlerAsync handler)
            handler.AsyncMessageRecieved(message);
    }

    public bool IsShowingTutorial() => mPhase == Phase.Shown;

    /// <summary>Returns the name of the current step; null before the first and after the last one.</summary>
    public string? GetStepName() => pCurrentStep?._Name;

    /// <summary>True if the child has something to do in the scene during a step.</summary>
    public bool IsInteractivePage(int page) =>
        page >= 0
        && page < _TutSteps.Length
        && _TutSteps[page]._StepDetails._StepType != TutorialStepTypes.STEP_TYPE_NON_INTERACTIVE;

    /// <summary>Returns to the first step.</summary>
    public void InitTutorial(bool isFilterSteps)
    {
        if (isFilterSteps)
            FilterStepsByPlatform();
        mCurrentTutIndex = 0;
        mCurrentTutDBIndex = 0;
        if (!pIsTutorialPaused)
            mPhase = Phase.Playing;
    }

    public void CleanUp() => mTutorialStepHandler?.FinishTutorialStep();

    public void PlayTutorialStepVO(TutorialStep? step)
    {
        if (step == null)
            return;
        mSilence = 0;
        if (step._VO_URL.Length == 0)
        {
            if (step._VO != null)
                PlayVoice(step._VO);
            return;
        }
        if (step._VO_URL.Split('/') is not [var kind, var archive, var clip])
        {
            ZVDebug.LogError("Sound file path name is not complete!!!");
            return;
        }
        mIsFetchingVoice = true;
        ResourceManager.LoadAssetFromBundle(
            $"{kind}/{archive}",
            clip,
            Loaded<SoundClip>.Then(voice => OnVoiceLoaded(step, voice)),
            typeof(SoundClip)
        );
    }

    /// <summary>Ends a step after its voice-over, or if that is skipped or missing. Repeats the step for an idle child, in a pause.</summary>
    private void GoOnWithTime(TutorialStep step)
    {
        var isSkipped = ZVInput.GetKeyDown(KeyCode.Space) && !step._WaitForUserEvent;
        if (isSkipped)
            SoundChannel.StopPool(Speech.Pool);
        if (EndsWithVoice(step))
        {
            mSilence = mIsFetchingVoice || Speech.IsSaying(step._VO) ? 0 : mSilence + Clock.Delta;
            if (isSkipped || mSilence > LongestSilence)
            {
                LeaveSpokenStep();
                return;
            }
        }
        if (!_CanRepeatOnIdle || UIGenericDB.pDimsScreen)
            return;
        mIdleRepeatTimer -= Clock.Delta;
        // A child who is being told something, such as the name of what it has just picked up, isn't idle.
        if (Speech.pIsSpeaking)
            mIdleRepeatTimer = Math.Max(mIdleRepeatTimer, PauseBeforeRepeat);
        if (mIdleRepeatTimer < 0)
            StartTutorialStep();
    }

    /// <summary>Restarts the idle time until the step is repeated.</summary>
    protected void WaitAnew() => mIdleRepeatTimer = _IdleRepeatInterval;

    private bool EndsWithVoice(TutorialStep step) =>
        !step._WaitForUserEvent
        && !IsInteractivePage(mCurrentTutIndex)
        && mTutorialStepHandler?.pTutStep._DisableBoardButtons == true;

    private void LeaveSpokenStep()
    {
        mTutorialStepHandler!.FinishTutorialStep();
        StartNextTutorial();
    }

    /// <summary>Called when a clickable object that reports to this one has been clicked.</summary>
    private void OnClick(SceneObject clicked)
    {
        if (mTutorialStepHandler is TutorialStepHandlerObjectClick handler)
            handler.ObjectClicked(clicked);
    }

    private void OnPairDataLoaded(PairData? pairData, object? userData)
    {
        mPairData = pairData;
        if (pairData != null)
            mTimesShown = pairData.GetIntValue(_RecordIdxName, 0);
    }

    private void OnVoiceLoaded(TutorialStep step, SoundClip? voice)
    {
        mIsFetchingVoice = false;
        if (voice == null)
        {
            ZVDebug.LogError("Error downloading the tutorial sound file!!!");
            return;
        }
        step._VO = voice;
        // The child may have reached another step in the meantime.
        if (this != null && step == pCurrentStep)
            PlayVoice(voice);
    }

    private void PlayVoice(SoundClip clip) => SoundChannel.Play(clip, Speech.Pool, 0, true, Owner);

    private void StepProgressCallback(float completed, float total)
    {
        if (completed < total)
            return;
        mTutorialStepHandler!._StepProgressCallback -= StepProgressCallback;
        StartNextTutorial();
    }

    private void FilterStepsByPlatform()
    {
        var touches = ZVInput.IsTouchInput();
        _TutSteps = Array.FindAll(_TutSteps, step =>
            touches ? step._IsMobileOnly || !step._IsWebOnly : step._IsWebOnly || !step._IsMobileOnly
        );
    }

    private static IEnumerator Blink()
    {
        for (var isVisible = true; ; isVisible = !isVisible)
        {
            yield return Wait.Seconds(BlinkPeriod);
            _BlinkEvent?.Invoke(isVisible);
        }
    }

    private static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);
}
