namespace ZVQMiniGames;

using DEZidaz.Tween;

/// <summary>
/// Manager of hints for a child who does nothing: a hand that drags or taps, objects that grow or blink. It reports when a hint is due; the
/// game then sets up a step and plays it. Any input interrupts a hint.
/// </summary>
public class HintManager : ZVBehaviour
{
    /// <summary>Time after a touch until a dropped item is back in its place, in seconds. A hint that comes early starts there.</summary>
    private const float Settling = .5f;

    /// <summary>Least time in which the hand draws a path, in seconds.</summary>
    private const float ShortestWay = .9f;

    /// <summary>Guide hand for drag hints.</summary>
    public SceneObject? _CursorObject;

    /// <summary>Trail of the guide hand in drag hints.</summary>
    public SceneObject? _TrailObject;

    /// <summary>Guide hand for all other hints.</summary>
    public SceneObject? _AnimObject;

    /// <summary>Time without input before a hint is due, in seconds.</summary>
    public float _HintShowDelay = 8;

    /// <summary>True if input neither interrupts a hint nor delays the next one.</summary>
    public bool _IgnoreInterruption;
    public List<HintStep> _HintSteps;

    /// <summary>
    /// Fingers that were down when another one came, with their positions at that time. While they keep still, they count as a resting hand
    /// and not as input.
    /// </summary>
    private readonly Dictionary<int, Vector2> mResting = [];
    private double mLastInputTimer;

    /// <summary>Pace of the template of a path.</summary>
    private TweenParam? mPace;
    private bool mEnableHint;

    /// <summary>True while a step plays, even if the game has enabled the next hint in the meantime.</summary>
    private bool mIsPlaying;

    /// <summary>Idle time before a hint that comes early, in seconds; null if none does.</summary>
    private float? mSoon;
    private bool mInsists;

    /// <summary>Raised in every tick while a hint is due, until a step plays, the child touches the screen or hints are disabled.</summary>
    public event Action? OnHintPlay;
    public event Action<HintStep>? OnHintComplete;
    public event Action? OnHintInterrupt;

    /// <summary>True while a key or a finger is down. A hand that merely rests on the screen doesn't count.</summary>
    public bool pIsTouched => !OnlyRests() && Inputs.AnyHeld;

    /// <summary>The step that was played last, or that still plays.</summary>
    public HintStep? pCurrentStep { get; set; }

    /// <summary>Hides an object and resets its scale.</summary>
    public static void ResetObject(SceneObject? inObject)
    {
        if (inObject == null)
            return;
        inObject.Transform.LocalScale = Vector3.One;
        inObject.Active = false;
    }

    protected override void Start() => HintStep.OnComplete = OnStepCompleted;

    protected override void Update()
    {
        // Nobody can follow a hint behind a dialog, so that ends it like a touch.
        var isTouched = pIsTouched || UIGenericDB.pDimsScreen;
        if (isTouched && !_IgnoreInterruption && !mInsists)
        {
            mLastInputTimer = Clock.Game;
            Stop();
        }
        if (
            mEnableHint
            && (
                mInsists
                || mSoon is { } pause && !isTouched && Clock.Game - mLastInputTimer >= pause
                || Clock.Game - mLastInputTimer >= _HintShowDelay
            )
        )
            OnHintPlay?.Invoke();
    }

    protected override void OnDestroy() => HintStep.OnComplete = null;

    /// <summary>Enables or disables hints, and restarts the idle time.</summary>
    public void EnableHint(bool enable)
    {
        mLastInputTimer = Clock.Game;
        mEnableHint = enable;
        mSoon = null;
        mInsists = false;
    }

    /// <summary>Restarts the idle time, for a new task that the child should try first. A hint that it has asked for still comes.</summary>
    public void Restart() => mLastInputTimer = Clock.Game;

    /// <summary>Makes the next hint due as soon as the screen hasn't been touched for this time, without the usual delay.</summary>
    public void HintSoon(float pause = Settling) => mSoon = pause;

    /// <summary>Makes the next hint due at once and lets it play to its end, for a child who keeps tapping in vain.</summary>
    public void Insist() => mInsists = true;

    /// <summary>Reverts <see cref="Insist"/>, once the child has found the way.</summary>
    public void Relent()
    {
        if (!mInsists)
            return;
        mInsists = false;
        Stop();
    }

    public HintStep? FindStep(string name) => _HintSteps.Find(step => step._Name == name);

    public void Play(string name, Transform? parent)
    {
        if (FindStep(name) is { } step)
            Play(step, parent);
        else
            ZVDebug.LogError(name + "   :step not found");
    }

    public void Play(HintStep step, Transform? parent)
    {
        EndStep();
        // A screen with hints of its own may have covered this one in the meantime.
        HintStep.OnComplete = OnStepCompleted;
        pCurrentStep = step;
        foreach (var shown in new[] { _CursorObject, _TrailObject, _AnimObject })
            if (shown != null)
                shown.SetParent(parent == null ? null : parent.Owner, keepWorld: false);
        step.Init();
        var drags = step.IsCurrentStepDragHint();
        Show(_AnimObject, !drags);
        Show(_CursorObject, drags);
        Show(_TrailObject, drags);
        mLastInputTimer = Clock.Game;
        mEnableHint = false;
        mIsPlaying = true;
        step.PlaySubStep();
    }

    /// <summary>Shows the guide hand tapping a point.</summary>
    public void ShowTap(Vector3 place, Transform? parent) => Show("Tap", parent, place, place);

    /// <summary>Shows the guide hand tapping two points in turn, and moving between them.</summary>
    public void ShowTaps(Vector3 first, Vector3 second, Transform? parent) => Show("Taps", parent, first, second);

    /// <summary>
    /// Shows the guide hand dragging from one point to another. On desktop computers, where a click picks up an item and another one drops
    /// it, the hand taps both points, or only the second if an item is already carried.
    /// </summary>
    public void ShowDrag(Vector3 from, Vector3 to, Transform? parent, bool isCarried = false)
    {
        if (Platform.IsStandAlone())
            ShowTaps(isCarried ? to : from, to, parent);
        else
            Show("Drag", parent, from, to);
    }

    /// <summary>
    /// Shows the guide hand drawing a path through several points. The first part of the step is the template for each section.
    /// </summary>
    public void ShowWay(IReadOnlyList<Vector3> places, Transform? parent)
    {
        if (places.Count < 2 || FindStep("Way") is not { _HintSubSteps: [var stretch, ..] } step)
            return;
        EndStep();
        step.Clear();
        // On a short way, the hand takes its time to be seen.
        mPace ??= stretch._TweenParam!;
        var pace = new TweenParam(Math.Max(mPace._DurationOrSpeed, ShortestWay / (places.Count - 1)), mPace._Type);
        var whole = (places.Aggregate(Vector3.Min), places.Aggregate(Vector3.Max));
        for (var i = 1; i < places.Count; i++)
        {
            var part = step.DuplicateStep(stretch, $"{i}", i)!;
            part.UpdateData(null, places[i - 1], places[i]);
            part.WholeWay = whole;
            part._TweenParam = pace;
        }
        Play(step, parent);
    }

    /// <summary>Interrupts the current step.</summary>
    public void Stop()
    {
        if (pCurrentStep == null || mEnableHint && !mIsPlaying)
            return;
        pCurrentStep.Stop();
        Reset();
        OnHintInterrupt?.Invoke();
    }

    /// <summary>Hides the hint and enables the next one. Called at each end of a step.</summary>
    public void Reset()
    {
        EnableHint(true);
        mIsPlaying = false;
        pCurrentStep?.Reset();
        ResetObject(_CursorObject);
        ResetObject(_TrailObject);
        ResetObject(_AnimObject);
    }

    public void OnStepCompleted()
    {
        Reset();
        if (pCurrentStep != null)
            OnHintComplete?.Invoke(pCurrentStep);
    }

    /// <summary>Returns the screen position for fractions of the width (from the right) and of the height (from the top).</summary>
    public Vector3 GetScreenPos(Vector3 position)
    {
        var area = Screen.SafeArea.Size;
        return new Vector3((1 - position.X) * area.X, (1 - position.Y) * area.Y, 0);
    }

    /// <summary>True if there are fingers on the screen, but all of them merely rest there.</summary>
    private bool OnlyRests()
    {
        var touches = Inputs.Touches;
        for (var i = 0; i < touches.Count; i++)
            if (touches[i].Phase == TouchPhase.Began)
                NoteRestingBeside(touches, i);
        var isResting = touches.Count > 0;
        for (var i = 0; i < touches.Count; i++)
        {
            var touch = touches[i];
            if (
                mResting.TryGetValue(touch.Number, out var place)
                && (touch.Phase >= TouchPhase.Ended || Vector2.Distance(place, touch.Position) > TapOrDrag.Reach)
            )
                mResting.Remove(touch.Number);
            isResting &= mResting.ContainsKey(touch.Number);
        }
        return isResting;
    }

    private void NoteRestingBeside(IReadOnlyList<Touch> touches, int newest)
    {
        mResting.Remove(touches[newest].Number);
        for (var i = 0; i < touches.Count; i++)
            if (touches[i].Phase is TouchPhase.Moved or TouchPhase.Stationary)
                mResting.TryAdd(touches[i].Number, touches[i].Position);
    }

    /// <summary>Ends the current step completely. It would otherwise move the hand of the next one as well, and end that early.</summary>
    private void EndStep()
    {
        pCurrentStep?.Stop();
        pCurrentStep?.Reset();
    }

    /// <summary>Plays a step that consists of a single part, between two points.</summary>
    private void Show(string name, Transform? parent, Vector3 from, Vector3 to)
    {
        if (FindStep(name) is not { } step)
            return;
        step._HintSubSteps[0].UpdateData(null, from, to);
        Play(step, parent);
    }

    private static void Show(SceneObject? shown, bool isActive)
    {
        if (shown != null)
            shown.Active = isActive;
    }
}
