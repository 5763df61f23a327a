namespace Zidaz;

/// <summary>
/// Assigns each finger the lowest free number and keeps track of its phase. A press and its release are never reported
/// in the same tick, nor are a release and the next press of the same finger.
/// </summary>
internal sealed class TouchTracker
{
    /// <summary>Longest distance between two taps in the same place.</summary>
    public const float TapDistance = 30;

    private const float TapSeconds = .3f;

    private readonly List<(long Finger, TouchPhase Phase, Vector2 Position)> mReports = [];
    private readonly List<(long Finger, TouchPhase Phase, Vector2 Position)> mLater = [];
    private readonly List<Touch> mTouches = [];
    private readonly List<long> mFingers = [];
    private double mLastEnd = double.NegativeInfinity;
    private Vector2 mLastPosition;
    private int mLastTaps;

    // Id of the simulated second finger that allows pinching with a mouse while Alt is held.
    private const long Mouse = -1;
    private const long Mirrored = long.MinValue;

    public IReadOnlyList<Touch> All => mTouches;

    public void Report(long finger, TouchPhase phase, Vector2 position) => mReports.Add((finger, phase, position));

    public void BeginTick(bool mirrors)
    {
        for (var i = mTouches.Count - 1; i >= 0; i--)
        {
            var touch = mTouches[i];
            if (touch.Phase >= TouchPhase.Ended)
            {
                mTouches.RemoveAt(i);
                mFingers.RemoveAt(i);
            }
            else
            {
                mTouches[i] = touch with { Phase = TouchPhase.Stationary, Delta = default };
            }
        }
        Mirror(mirrors);
        foreach (var (finger, phase, position) in mReports)
        {
            if (mLater.Exists(later => later.Finger == finger) || !Apply(finger, phase, position))
                mLater.Add((finger, phase, position));
        }
        mReports.Clear();
        mReports.AddRange(mLater);
        mLater.Clear();
    }

    public void Reset()
    {
        mReports.Clear();
        mTouches.Clear();
        mFingers.Clear();
        mLastEnd = double.NegativeInfinity;
    }

    /// <summary>Applies a reported event. Returns false if it must wait until the next tick.</summary>
    private bool Apply(long finger, TouchPhase phase, Vector2 position)
    {
        var i = mFingers.IndexOf(finger);
        if (i < 0)
        {
            if (phase == TouchPhase.Began)
                Begin(finger, position);
            return true;
        }
        var touch = mTouches[i];
        if (touch.Phase is TouchPhase.Began or >= TouchPhase.Ended)
            return false;
        if (phase == TouchPhase.Began)
        {
            // The end of the previous touch was never reported, so it is canceled.
            mTouches[i] = touch with { Phase = TouchPhase.Canceled };
            return false;
        }
        var delta = touch.Delta + position - touch.Position;
        if (phase is TouchPhase.Moved or TouchPhase.Stationary)
            phase = delta == default ? TouchPhase.Stationary : TouchPhase.Moved;
        else
        {
            mLastEnd = Clock.Real;
            mLastPosition = position;
            mLastTaps = touch.TapCount;
        }
        mTouches[i] = touch with { Phase = phase, Position = position, Delta = delta };
        return true;
    }

    private void Begin(long finger, Vector2 position)
    {
        if (mTouches.Count > 0 && !Inputs.TakesManyTouches)
            return;
        var number = 0;
        while (number < mTouches.Count && mTouches[number].Number == number)
            number++;
        var follows = Clock.Real - mLastEnd <= TapSeconds && Vector2.Distance(position, mLastPosition) <= TapDistance;
        mTouches.Insert(
            number,
            new Touch(number, position, default, Clock.RealDelta, follows ? mLastTaps + 1 : 1, TouchPhase.Began)
        );
        mFingers.Insert(number, finger);
    }

    private void Mirror(bool mirrors)
    {
        var opposite = new Vector2(Screen.Width, Screen.Height);
        var isDown = mFingers.Contains(Mirrored);
        if (mirrors == isDown && !isDown)
            return;
        var mouse = mFingers.IndexOf(Mouse);
        if (isDown && (!mirrors || mouse < 0))
        {
            mReports.Add((Mirrored, TouchPhase.Ended, mTouches[mFingers.IndexOf(Mirrored)].Position));
            return;
        }
        if (mouse < 0)
            return;
        var place = mTouches[mouse].Position;
        foreach (var (finger, _, position) in mReports)
            if (finger == Mouse)
                place = position;
        mReports.Add((Mirrored, isDown ? TouchPhase.Moved : TouchPhase.Began, opposite - place));
    }
}
