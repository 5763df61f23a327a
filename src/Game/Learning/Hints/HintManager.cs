namespace ZVQMiniGames;

/// <summary>
/// Shows a child that does nothing what it could do: a hand that drags, a pointer, things that grow or blink. It tells when the time has
/// come; the game then aims a step and plays it. A touch ends the show.
/// </summary>
public class HintManager : ZVBehaviour
{
    /// <summary>Seconds after a touch until what was let go lies at home again: a hint that comes soon begins there.</summary>
    private const float Settling = .5f;

    /// <summary>For hints that drag.</summary>
    public SceneObject? _CursorObject;
    public SceneObject? _TrailObject;

    /// <summary>For all others.</summary>
    public SceneObject? _AnimObject;

    /// <summary>Seconds without a touch.</summary>
    public float _HintShowDelay = 8;

    /// <summary>Touches neither end a hint nor put off the next one.</summary>
    public bool _IgnoreInterruption;
    public List<HintStep> _HintSteps;

    /// <summary>Fingers that lay on the screen when another one came, and where. As long as they keep still, they belong to a hand that only rests there.</summary>
    private readonly Dictionary<int, Vector2> mResting = [];
    private double mLastInputTimer;
    private bool mEnableHint;

    /// <summary>A step plays, whatever the game has said of the next one since.</summary>
    private bool mIsPlaying;
    private bool mIsSoon;
    private bool mInsists;

    /// <summary>Raised in every tick until a step plays, a touch comes or hints are turned off.</summary>
    public event Action? OnHintPlay;
    public event Action<HintStep>? OnHintComplete;
    public event Action? OnHintInterrupt;

    /// <summary>By a key or a finger, but not by a hand that only rests on the screen.</summary>
    public bool pIsTouched => !OnlyRests() && Inputs.AnyHeld;

    /// <summary>The step that was played last.</summary>
    public HintStep? pCurrentStep { get; set; }

    /// <summary>Back to its size and out of sight.</summary>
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
        var isTouched = pIsTouched;
        if (isTouched && !_IgnoreInterruption && !mInsists)
        {
            mLastInputTimer = Clock.Game;
            Stop();
        }
        if (
            mEnableHint
            && (
                mInsists
                || mIsSoon && !isTouched && Clock.Game - mLastInputTimer >= Settling
                || Clock.Game - mLastInputTimer >= _HintShowDelay
            )
        )
            OnHintPlay?.Invoke();
    }

    protected override void OnDestroy() => HintStep.OnComplete = null;

    /// <summary>The time without a touch counts from now.</summary>
    public void EnableHint(bool enable)
    {
        mLastInputTimer = Clock.Game;
        mEnableHint = enable;
        mIsSoon = false;
        mInsists = false;
    }

    /// <summary>The next hint needn't wait for an idle hand.</summary>
    public void HintSoon() => mIsSoon = true;

    /// <summary>The next hint comes at once and plays to its end, for hands that touch and touch without getting anywhere.</summary>
    public void Insist() => mInsists = true;

    /// <summary>Ends that: the hands have found the way.</summary>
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

    /// <summary>The hand taps a place.</summary>
    public void ShowTap(Vector3 place, Transform? parent) => Show("Tap", parent, place, place);

    /// <summary>The hand taps two places in turn, and goes over from the one to the other.</summary>
    public void ShowTaps(Vector3 first, Vector3 second, Transform? parent) => Show("Taps", parent, first, second);

    /// <summary>The hand drags like a finger. Where a mouse plays, it taps the one place and then the other; what is carried already needs only the latter.</summary>
    public void ShowDrag(Vector3 from, Vector3 to, Transform? parent, bool isCarried = false)
    {
        if (Platform.IsStandAlone())
            ShowTaps(isCarried ? to : from, to, parent);
        else
            Show("Drag", parent, from, to);
    }

    /// <summary>The hand draws a way through all places; the step's part says how one stretch looks.</summary>
    public void ShowWay(IReadOnlyList<Vector3> places, Transform? parent)
    {
        if (places.Count < 2 || FindStep("Way") is not { _HintSubSteps: [var stretch, ..] } step)
            return;
        EndStep();
        step.Clear();
        var whole = (places.Aggregate(Vector3.Min), places.Aggregate(Vector3.Max));
        for (var i = 1; i < places.Count; i++)
        {
            var part = step.DuplicateStep(stretch, $"{i}", i)!;
            part.UpdateData(null, places[i - 1], places[i]);
            part.WholeWay = whole;
        }
        Play(step, parent);
    }

    /// <summary>Interrupts the step that plays.</summary>
    public void Stop()
    {
        if (pCurrentStep == null || mEnableHint && !mIsPlaying)
            return;
        pCurrentStep.Stop();
        Reset();
        OnHintInterrupt?.Invoke();
    }

    /// <summary>After every end the next hint may come.</summary>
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

    /// <summary>A place on the screen by its share of the width from the right and of the height from the top.</summary>
    public Vector3 GetScreenPos(Vector3 position)
    {
        var area = Screen.SafeArea.Size;
        return new Vector3((1 - position.X) * area.X, (1 - position.Y) * area.Y, 0);
    }

    /// <summary>Whether no finger on the screen does anything.</summary>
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

    /// <summary>One that still played would move the next one's hand, too, and end it early.</summary>
    private void EndStep()
    {
        pCurrentStep?.Stop();
        pCurrentStep?.Reset();
    }

    /// <summary>Aims a step of one part and plays it.</summary>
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
