/*
 * Runs as a state machine over two shared indices, the current step and its current part. Update
 * polls CheckReady until the records are there and then calls StartStep once. StartStep passes
 * over ignored and finished steps, and ExecuteStep opens the part. ProcessStepCompletion, reached
 * through OnStepComplete or automatically, goes on to the next part, or stores the step and starts
 * the next one. After the last step, MarkFUECompleted destroys the manager's object.
 */
namespace DEZidaz;

using System.Collections;

/// <summary>
/// Manager of the first-use flow (onboarding), which leads a new player through a fixed sequence of steps. A step opens a scene or a
/// template, or changes widgets, and ends by itself or when it is reported as completed. Completed steps are stored, so the flow resumes
/// where it stopped. The manager survives scene changes until no step is left.
/// </summary>
public partial class FUEManager : ZVBehaviour
{
    /// <summary>Step that offers an account; left out for parents who have one.</summary>
    public const string ShowRegistration = "ShowRegistration";
    private const string Screen = "SCREEN_FUE";

    public List<FUEStep> _FUESteps;
    public UIWidget? _LoadScreen;
    public LocaleString _StepFailedText = new("We couldn't load the next page. Please try again.");

    /// <summary>
    /// May equal the number of steps once StartStep has passed over the rest; pCurrentStep is null
    /// then.
    /// </summary>
    protected int mCurrentStepIndex;
    protected int mCurrentSubStepIndex;
    /// <summary>
    /// Makes CheckReady look for a completed flow only once, until StartOver clears it.
    /// </summary>
    protected bool mInitialized;
    /// <summary>
    /// Keeps Update from starting the flow again; the later steps are started by ExecuteNextStep.
    /// </summary>
    protected bool mStepStarted;

    /// <summary>
    /// Static state outlives the scenes, so it has to be cleared when the stage is reset.
    /// </summary>
    static FUEManager() =>
        Stage.Resetting += () =>
        {
            pInstance = null;
            pIsComplete = false;
            pReady = false;
            pPause = false;
        };

    public static FUEManager? pInstance { get; private set; }
    public static bool pIsComplete { get; private set; }

    /// <summary>True once the records of child and parent are loaded, which say what is left to do.</summary>
    public static bool pReady { get; private set; }

    /// <summary>Prevents the next step from starting while set.</summary>
    public static bool pPause { get; set; }

    public Action? pOnFUEComplete { get; set; }

    public FUEStep? pCurrentStep => mCurrentStepIndex < _FUESteps.Count ? _FUESteps[mCurrentStepIndex] : null;

    public FUESubStep? pCurrentSubStep =>
        pCurrentStep is { } step && mCurrentSubStepIndex < step._SubStep.Count
            ? step._SubStep[mCurrentSubStepIndex]
            : null;

    /// <summary>Completes the current step. Returns false if no flow is running.</summary>
    public static bool OnStepComplete()
    {
        if (pInstance == null)
            return false;
        pInstance.ProcessStepCompletion();
        return true;
    }

    /// <summary>
    /// Sends a living manager back to its first step. Update then waits for the records again, and
    /// steps stored as completed are passed over as before.
    /// </summary>
    public static void Reset()
    {
        pReady = false;
        pPause = false;
        pIsComplete = false;
        if (pInstance != null)
            pInstance.StartOver();
    }

    /// <summary>Runs the remaining steps without storing them as completed, so they come again next time.</summary>
    public static void SkipFUE()
    {
        if (pInstance == null)
            return;
        // Starts at the current step, as the ones before it have been dealt with.
        foreach (var step in pInstance._FUESteps.Skip(pInstance.mCurrentStepIndex))
            step.pSkip = true;
    }

    public virtual bool CheckReady()
    {
        if (!UserState.pIsReady || !ParentData.pIsReady)
            return false;
        if (!mInitialized)
        {
            // This can already end the flow and destroy the manager, if nothing is left to do.
            pIsComplete = CheckFUECompletion();
            mInitialized = true;
        }
        return true;
    }

    public void IgnoreStep(string stepId)
    {
        if (_FUESteps.Find(step => step._Id == stepId) is { } found)
            found.pIgnore = true;
    }

    public bool IsStepAvailable(string stepName) => _FUESteps.Exists(step => step._Id == stepName);

    public void ExecuteNextSubStep()
    {
        mCurrentSubStepIndex++;
        ExecuteStep(mCurrentStepIndex);
    }

    public SceneObject? FindObjectInScene(string objName) => Stage.Find(objName);

    protected override void OnCreate()
    {
        // A manager that gives way must return before it touches the static state, which belongs
        // to the one already running.
        if (Utilities.GivesWay(this, pInstance))
            return;
        pInstance = this;
        Owner.Keep();
        pIsComplete = false;
        pReady = false;
    }

    protected override void Update()
    {
        if (!pReady)
        {
            pReady = CheckReady();
        }
        else if (!pIsComplete && !mStepStarted && !pPause)
        {
            LogEvent("Status", "started");
            mStepStarted = true;
            StartStep();
        }
    }

    protected override void OnSceneLoaded(string name, bool added)
    {
        // Reacts only to the scene that the current part asked for, not to others that are loaded
        // meanwhile.
        if (pCurrentSubStep is { _AutoComplete: true } subStep && subStep._SceneName == name)
            StartRoutine(CompleteAfterFrame());
    }

    protected override void OnDestroy()
    {
        // A surplus manager that is destroyed must not clear the reference to the running one.
        if (ReferenceEquals(pInstance, this))
            pInstance = null;
    }

    private static bool IsFinished(FUEStep step) =>
        step._Parent ? ParentData.TutorialComplete(step._Id) : UserState.TutorialComplete(step._Id);

    private static void LogEvent(string name, string value) =>
        AnalyticAgent.LogEvent(Screen, new Dictionary<string, object> { [name] = value });

    // Open steps for the parent don't hold up a child that has completed its own.
    private bool CheckFUECompletion()
    {
        var childSteps = _FUESteps.FindAll(step => !step._Parent);
        // The count matters because TrueForAll is true for an empty list: a flow with only parent
        // steps would otherwise be complete at once. Failing that, the flow is complete if each
        // step, the parent's included, is ignored or finished.
        var isComplete =
            childSteps.Count > 0 && childSteps.TrueForAll(IsFinished)
            || _FUESteps.TrueForAll(step => step.pIgnore || IsFinished(step));
        if (isComplete)
            MarkFUECompleted();
        return isComplete;
    }

    private void MarkFUECompleted()
    {
        // Listeners run first, so they still see pIsComplete as false.
        pOnFUEComplete?.Invoke();
        pIsComplete = true;
        Destroy(Owner);
        LogEvent("Status", "completed");
    }

    private void StartStep()
    {
        // Relies on the index of the part being 0, which ExecuteNextStep and StartOver see to.
        while (pCurrentStep is { } step && (step.pIgnore || IsFinished(step)))
            mCurrentStepIndex++;
        if (pCurrentStep is not { } next)
        {
            MarkFUECompleted();
            return;
        }
        ExecuteStep(mCurrentStepIndex);
        // Uses the step found above, since ExecuteStep may already have completed it and moved the
        // index on.
        LogEvent("FUEStep", next._Id);
    }

    private void ExecuteStep(int stepIndex)
    {
        mCurrentStepIndex = stepIndex;
        // A step without parts has nothing to run and counts as completed right away.
        if (pCurrentSubStep is not { } subStep)
        {
            ProcessStepCompletion();
            return;
        }
        foreach (var action in subStep._WidgetActions)
            Apply(action);
        // A scene that is already open isn't loaded again; the part then falls through to its
        // template or calls.
        if (subStep._SceneName.Length > 0 && subStep._SceneName != ResourceManager.pCurrentLevel)
        {
            ResourceManager.LoadLevel(subStep._SceneName);
        }
        else if (subStep._TemplateURL.Length > 0)
        {
            LoadTemplate(subStep);
        }
        else
        {
            var hasEvent = subStep._StepEvent.Calls.Count > 0;
            if (hasEvent)
                subStep._StepEvent.Run();
            // Without calls there is nothing to wait for. With calls and no _AutoComplete, the
            // flow rests until OnStepComplete is called.
            if (!hasEvent || subStep._AutoComplete)
                ProcessStepCompletion();
        }
    }

    private void Apply(HudAction action)
    {
        // An item that is absent from the scene or has no widget is passed over, and the step goes
        // on.
        if (FindObjectInScene(action._ItemName) is not { } item || item.Get<UIWidget>() is not { } widget)
            return;
        if (action._Action is HUDWidgetState.DISABLE or HUDWidgetState.ENABLE)
            widget.pState = action._Action == HUDWidgetState.ENABLE ? WidgetState.INTERACTIVE : WidgetState.DISABLED;
        else if (action._Action is HUDWidgetState.VISIBLE or HUDWidgetState.INVISIBLE)
            widget.pVisible = action._Action == HUDWidgetState.VISIBLE;
        else if (widget.pAnim2D != null)
            widget.pAnim2D.Play("Flash");
    }

    private void LoadTemplate(FUESubStep subStep)
    {
        // HideLoading takes the gear and the load screen away again, whether the template arrives
        // or not.
        UICursorManager.ShowExclusiveLoadingGear(true);
        if (subStep._ShowLoadScreen && _LoadScreen != null)
            _LoadScreen.pVisible = true;
        // A name without a path is a built-in template, so that the very first pages need no download.
        if (
            !subStep._TemplateURL.Contains('/')
            && ResourceManager.LoadAssetFromResources<Template>(subStep._TemplateURL) is { } own
        )
            OnBundleLoaded(subStep, own);
        else
            ResourceManager.LoadAssetFromBundle(
                subStep._TemplateURL,
                Loaded<Template>.Then(template => OnBundleLoaded(subStep, template)),
                typeof(Template)
            );
    }

    private void OnBundleLoaded(FUESubStep subStep, Template? template)
    {
        if (template != null)
        {
            template.Copy();
            // Must come before the completion, which may begin to load the next template: hiding
            // afterwards would remove the gear of that one.
            HideLoading();
            if (subStep._AutoComplete)
                ProcessStepCompletion();
            return;
        }
        HideLoading();
        ZVDebug.LogError("The step's template can't be loaded: " + subStep._TemplateURL);
        GameUtilities.Tell(this, _StepFailedText.GetLocalizedString(), OnRetry);
    }

    private void OnRetry()
    {
        // Loads the template of the part that is current when the player answers the message.
        if (pCurrentSubStep is { } subStep)
            LoadTemplate(subStep);
    }

    private void HideLoading()
    {
        UICursorManager.ShowExclusiveLoadingGear(false);
        if (_LoadScreen != null)
            _LoadScreen.pVisible = false;
    }

    private IEnumerator CompleteAfterFrame()
    {
        // Moves the completion out of the scene's loading callback to the end of the frame.
        yield return Wait.EndOfFrame;
        ProcessStepCompletion();
    }

    private void ProcessStepCompletion()
    {
        if (pCurrentStep is not { } step)
            return;
        // With two parts, index 0 leads to the second part, and index 1 completes the step.
        if (mCurrentSubStepIndex < step._SubStep.Count - 1)
        {
            ExecuteNextSubStep();
            return;
        }
        if (!step.pSkip)
            MarkStepComplete(step);
        ExecuteNextStep();
    }

    private static void MarkStepComplete(FUEStep step)
    {
        // Steps without a key can't be stored, and finished ones aren't stored or logged twice.
        if (step._Id.Length == 0 || IsFinished(step))
            return;
        if (step._Parent)
            ParentData.AddTutorial(step._Id);
        else
            UserState.AddTutorial(step._Id);
        LogEvent("FUEStep_Completed", step._Id);
    }

    private void ExecuteNextStep()
    {
        if (mCurrentStepIndex >= _FUESteps.Count - 1)
        {
            MarkFUECompleted();
            return;
        }
        mCurrentStepIndex++;
        // Has to happen before StartStep, or the next step would begin at the part where this one
        // ended.
        mCurrentSubStepIndex = 0;
        StartStep();
    }

    private void StartOver()
    {
        mStepStarted = false;
        mInitialized = false;
        mCurrentStepIndex = 0;
        mCurrentSubStepIndex = 0;
        foreach (var step in _FUESteps)
        {
            // Takes back what IgnoreStep and SkipFUE have set, so these must be called again for
            // the new run.
            step.pIgnore = false;
            step.pSkip = false;
        }
    }
}
