namespace DEZidaz;

/// <summary>Stopwatch that pauses while the game has no focus.</summary>
public sealed class TimerHandler : IDisposable
{
    private double mElapsed;
    private double mStart;
    private bool mHasStarted;
    private bool mGoesOnWithFocus;

    // Only refers to the stopwatch weakly, so that the event doesn't keep an unused one in memory.
    private readonly Action<bool> mListener;

    public TimerHandler()
    {
        var self = new WeakReference<TimerHandler>(this);
        Action<bool> listener = null!;
        listener = focused =>
        {
            if (self.TryGetTarget(out var handler))
                handler.OnFocused(focused);
            else
                EventManager._AppFocus -= listener;
        };
        mListener = listener;
        EventManager._AppFocus += mListener;
    }

    /// <summary>Elapsed time in whole seconds; -1 if the stopwatch never ran. Reading this stops it.</summary>
    public int ElapsedTime
    {
        get
        {
            if (!mHasStarted)
                return -1;
            Stop();
            return (int)mElapsed;
        }
    }

    public bool IsRunning { get; private set; }

    public void Start(bool reset = false)
    {
        if (reset)
            Reset();
        mHasStarted = true;
        if (IsRunning)
            return;
        mStart = Clock.Real;
        IsRunning = true;
    }

    public void Stop()
    {
        if (!IsRunning)
            return;
        mElapsed += Clock.Real - mStart;
        IsRunning = false;
    }

    public void Reset()
    {
        mElapsed = 0;
        IsRunning = false;
    }

    public void OnFocused(bool focused)
    {
        if (!focused)
        {
            // Minimizing the window reports the loss of focus twice.
            mGoesOnWithFocus |= IsRunning;
            Stop();
        }
        else if (mGoesOnWithFocus)
        {
            mGoesOnWithFocus = false;
            Start();
        }
    }

    public void Dispose() => EventManager._AppFocus -= mListener;
}
