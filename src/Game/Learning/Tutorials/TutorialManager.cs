namespace DEZidaz;

using System.Collections;
using System.Globalization;

/// <summary>
/// Leads a child through a screen or a scene, step by step: it speaks, shows a board, changes what can be tapped and waits for what the
/// step wants. Where the child stopped is kept in its store; once it has seen all, the tutorial removes itself.
/// </summary>
/// <remarks>
/// A step ends by its handler's rule, the board's button, <see cref="OnUserEventDone"/> or, without buttons, with its voice. At the end
/// everything is put back, <see cref="_TutorialCompleteEvent"/> and <see cref="_WaitEnd"/> are raised, and the object is destroyed.
/// </remarks>
public partial class TutorialManager : Component
{
    private const float BlinkPeriod = .5f;

    /// <summary>Seconds of silence after which a step that ends with its voice goes on, as when that was cut off or never came.</summary>
    private const float LongestSilence = 2;

    /// <summary>Raised for every tutorial that shows or closes its board.</summary>
    public static TutorialDialogShow? OnTutorialDialogShowEvent;

    /// <summary>Serves the step that began last.</summary>
    public static BlinkTextEvent? _BlinkEvent;
    public static SceneObject? _CurrentActiveTutorialObject;

    /// <summary>Off, no tutorial remembers anything.</summary>
    public static bool _Save = true;

    /// <summary>The record of the child's store that holds the progress.</summary>
    public string _PairDataKey = "Tutorial";

    /// <summary>The step's key in that record, and the tutorial's name among the finished ones.</summary>
    public string _TutIndexKeyName;
    public TutorialStep[] _TutSteps;
    public bool _CanRepeatOnIdle = true;

    /// <summary>Seconds.</summary>
    public float _IdleRepeatInterval = 30;
    public WaitEndEvent? _WaitEnd;
    public Action? _TutStartEvent;
    public bool _IsSavedStepToBeLoaded = true;
    public StepStartedEvent? _StepStartedEvent;
    public StepEndedEvent? _StepEndedEvent;
    public TutorialCompleteEvent? _TutorialCompleteEvent;

    /// <summary>The key under which the times shown are counted.</summary>
    public string _RecordIdxName;

    /// <summary>After so many times it counts as completed, however it ended.</summary>
    public int _MaxTimesToBeShown = 1;

    protected ObjectStatus? mStatus;
    protected int mCurrentTutIndex;
    protected PairData? mPairData;
    protected bool mCompletedTutorial;
    protected TutorialStepHandler? mTutorialStepHandler;
    private bool mSkipTutorial;
    private bool mIsPairDataReady;
    private bool mIsPairDataRequested;
    private float mIdleRepeatTimer;
    private float mSilence;
    private bool mIsFetchingVoice;
    private bool mIsTutorialPaused = true;
    private int mTimesShown;
    private bool mIsShowingTutorial;
    private bool mInitShowTutorial;

    static TutorialManager() =>
        Stage.Resetting += () =>
            (OnTutorialDialogShowEvent, _BlinkEvent, _CurrentActiveTutorialObject, _Save) = (null, null, null, true);

    public TutorialStep[] TutSteps => _TutSteps;
    public bool CanRepeatOnIdle => _CanRepeatOnIdle;

    /// <summary>The child's progress is known: start only now, or the tutorial jumps to it in the middle of a step.</summary>
    public bool pIsReady => mPairData != null;
    public bool pIsTutorialPaused => mIsTutorialPaused;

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
        if (!mIsPairDataRequested)
        {
            mIsPairDataRequested = true;
            PairDataConfig.pInstance?.Load(_PairDataKey, OnPairDataLoaded, null);
        }
        StartRoutine(Blink());
    }

    protected override void Update()
    {
        if (!mIsPairDataReady && mPairData != null)
        {
            mIsPairDataReady = true;
            InitializePairDataValues();
        }
        if (!mIsTutorialPaused && pCurrentStep is { } step)
        {
            if (ZVInput.GetKeyDown(KeyCode.Space) && !step._WaitForUserEvent)
            {
                mSkipTutorial = true;
                SoundChannel.StopPool(Speech.Pool);
            }
            if (EndsWithVoice(step))
            {
                mSilence = mIsFetchingVoice || Speech.IsSaying(step._VO) ? 0 : mSilence + Clock.Delta;
                if (mSilence > LongestSilence)
                    LeaveSpokenStep();
            }
            if (_CanRepeatOnIdle && (mIdleRepeatTimer -= Clock.Delta) < 0)
                StartTutorialStep();
        }
        mTutorialStepHandler?.StepUpdate();
    }

    protected override void LateUpdate() => mTutorialStepHandler?.StepLateUpdate();

    protected override void OnDisable() => _BlinkEvent = null;

    protected override void OnSceneLoaded(string name, bool added) => _BlinkEvent = null;

    /// <summary>The level's message that all is there.</summary>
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

    /// <summary>Says the step's sentence again; false after the last step.</summary>
    public virtual bool PlayHelpVO()
    {
        if (pCurrentStep is not { } step)
            return false;
        PlayTutorialStepVO(step);
        return true;
    }

    /// <summary>The voice has ended: so has a step that waits for nothing else.</summary>
    public virtual void OnSnEvent(SoundEvent inEvent)
    {
        if (inEvent.mType != SoundEventType.END && !(inEvent.mType == SoundEventType.STOP && mSkipTutorial))
            return;
        mSkipTutorial = false;
        if (pCurrentStep is { } step && EndsWithVoice(step) && SoundChannel.ClipCompare(inEvent.mClip, step._VO))
            LeaveSpokenStep();
    }

    public virtual bool TutorialComplete() => UserState.TutorialComplete(_TutIndexKeyName);

    public virtual void PauseTutorial()
    {
        mIsTutorialPaused = true;
        SoundChannel.StopPool(Speech.Pool);
    }

    public virtual void PlayTutorial()
    {
        mIsTutorialPaused = false;
        _TutStartEvent?.Invoke();
        StartTutorialStep();
    }

    /// <summary>Leaves the current step for the next one, or for the end.</summary>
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
        mCompletedTutorial = true;
        CloseSkipDialog();
        // The board answers with "OnGenericInfoBoxExit", which ends the tutorial.
        if (mTutorialDB != null)
            mTutorialDB.Exit();
        else
            Exit();
    }

    public virtual void StartTutorialStep()
    {
        if (mIsTutorialPaused)
            return;
        mIdleRepeatTimer = _IdleRepeatInterval;
        mCurrentTutIndex = Math.Max(mCurrentTutIndex, 0);
        mCurrentTutDBIndex = mCurrentTutIndex;
        if (pCurrentStep is not { } step)
            return;
        // One that says nothing lets others finish.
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

    /// <summary>For what only one tutorial does at a step.</summary>
    public virtual void SpecificTutorialActions() { }

    /// <summary>The game saw the child do what this step asks for.</summary>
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

    /// <summary>Opens every screen that a step may have locked.</summary>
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
        mTutorialStepHandler?.FinishTutorialStep();
        EnableAllItems();
        OnTutorialDialogShowEvent?.Invoke(false);
        RemoveBoard();
        mIsShowingTutorial = false;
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

    /// <summary>For what only one tutorial has to put back.</summary>
    public virtual void RestoreUI() { }

    public virtual void DeleteInstance() => Destroy(Owner);

    public virtual void ShowTutorial() => ShowTutorial(0, true);

    /// <summary>Starts it with its board; waits while that is missing.</summary>
    public virtual void ShowTutorial(int id, bool setExclusive)
    {
        mInitShowTutorial = true;
        if (mIsShowingTutorial || mDownloadError || _TutorialDBRes.Length > 0 && mTutorialDBObj == null)
            return;
        _CurrentActiveTutorialObject = Owner;
        UICursorManager.SetCursor("Loading", true);
        PlayTutorial();
        mIsShowingTutorial = true;
        mInitShowTutorial = false;
    }

    /// <summary>Begins what <see cref="ShowTutorial()"/> could not yet.</summary>
    public void CanPlayTutorial()
    {
        if (mInitShowTutorial)
            ShowTutorial();
    }

    /// <summary>Tells a step that waits for it what has happened, such as "PurchaseDone".</summary>
    public virtual void TutorialManagerAsyncMessage(string message)
    {
        if (mTutorialStepHandler is TutorialStepHandlerAsync handler)
            handler.AsyncMessageRecieved(message);
    }

    public bool IsShowingTutorial() => mIsShowingTutorial;

    /// <summary>Null before the first and after the last step.</summary>
    public string? GetStepName() => pCurrentStep?._Name;

    /// <summary>The child does something in the scene meanwhile.</summary>
    public bool IsInteractivePage(int page) =>
        page >= 0
        && page < _TutSteps.Length
        && _TutSteps[page]._StepDetails._StepType != TutorialStepTypes.STEP_TYPE_NON_INTERACTIVE;

    /// <summary>Back to the first step.</summary>
    public void InitTutorial(bool isFilterSteps)
    {
        if (isFilterSteps)
            FilterStepsByPlatform();
        mCurrentTutIndex = 0;
        mCurrentTutDBIndex = 0;
        mCompletedTutorial = false;
        mIsShowingTutorial = false;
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
        ResourceManager.LoadAssetFromBundle($"{kind}/{archive}", clip, OnVoiceLoaded, typeof(SoundClip));
    }

    private bool EndsWithVoice(TutorialStep step) =>
        !step._WaitForUserEvent
        && !IsInteractivePage(mCurrentTutIndex)
        && mTutorialStepHandler?.pTutStep._DisableBoardButtons == true;

    private void LeaveSpokenStep()
    {
        mTutorialStepHandler!.FinishTutorialStep();
        StartNextTutorial();
    }

    /// <summary>A clickable that tells this object was clicked.</summary>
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

    private void OnVoiceLoaded(
        string inURL,
        ResourceLoadEvent inEvent,
        float inProgress,
        object? inObject,
        object? inUserData
    )
    {
        if (inEvent is ResourceLoadEvent.ERROR or ResourceLoadEvent.COMPLETE)
            mIsFetchingVoice = false;
        if (inEvent == ResourceLoadEvent.ERROR)
        {
            ZVDebug.LogError("Error downloading the tutorial sound file!!!");
        }
        else if (inEvent == ResourceLoadEvent.COMPLETE)
        {
            if (inObject is not SoundClip clip)
            {
                ZVDebug.LogError("Sound file missing!!!");
            }
            else if (pCurrentStep is { } step)
            {
                step._VO = clip;
                PlayVoice(clip);
            }
        }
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
