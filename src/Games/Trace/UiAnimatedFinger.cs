namespace ZVQMiniGames.TraceMode;

/// <summary>Animated finger that shows how a stroke is traced and drags the start marker along.</summary>
public class UiAnimatedFinger : UI
{
    /// <summary>Distance in units beyond the last point, so that it is reached for certain.</summary>
    private const float Overshoot = 10;

    /// <summary>Seconds that the finger takes from one stroke to the next.</summary>
    private const float WayTime = .3f;

    public UILetterTrace _TraceMode;
    public UIWidget _IndexFinger;

    /// <summary>Skips the tutorial.</summary>
    public UIWidget? _SkipButton;
    public TutorialManager? _TutorialManager;

    private readonly List<Vector3> mPath = [];
    private float mTime;
    private float mTimePerMarker;

    /// <summary>Where the last stroke ended, and in which tick.</summary>
    private (Vector3 Place, int Tick) mLast;

    public void ShowHowToTrace(List<Vector3> points, float timePerMarker)
    {
        _TraceMode.pState = WidgetState.NOT_INTERACTIVE;
        pVisible = true;
        if (_SkipButton != null)
            _SkipButton.pVisible = _TutorialManager != null;
        mPath.Clear();
        mPath.AddRange(points);
        if (points.Count > 1)
            mPath[^1] += Vector3.Normalize(points[^1] - points[^2]) * Overshoot;
        mTime = Clock.Tick - mLast.Tick <= 1 ? -WayTime : 0;
        mTimePerMarker = timePerMarker;
        Place(0);
    }

    public void StopAnim()
    {
        if (mPath.Count > 0)
            OnAnimDone();
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget != _SkipButton || _TutorialManager == null)
            return;
        StopAnim();
        _TutorialManager.Exit();
    }

    protected override void Update()
    {
        base.Update();
        if (mPath.Count == 0)
            return;
        mTime += Clock.Delta;
        // The finger rests on the first point for a moment.
        Place(mTime / mTimePerMarker - 1);
        if (mTime > mPath.Count * mTimePerMarker)
            OnAnimDone();
    }

    private void Place(float along)
    {
        along = Math.Clamp(along, 0, mPath.Count - 1);
        var from = (int)along;
        var point = Vector3.Lerp(mPath[from], mPath[Math.Min(from + 1, mPath.Count - 1)], along - from);
        _TraceMode._StartMarker.Transform.LocalPosition = point;
        var place = _TraceMode._StartMarker.pPosition;
        _IndexFinger.pPosition = mTime < 0 ? Vector3.Lerp(place, mLast.Place, -mTime / WayTime) : place;
    }

    private void OnAnimDone()
    {
        mPath.Clear();
        mLast = (_IndexFinger.pPosition, Clock.Tick);
        pVisible = false;
        _TraceMode.pState = WidgetState.INTERACTIVE;
        _TraceMode.OnFingerDone();
    }
}
