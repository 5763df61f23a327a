namespace DEZidaz.Util;

/// <summary>Calls a handler again and again; the interval is in milliseconds.</summary>
public class Timer(float interval = 0)
{
    private TimerData mTimerData = new() { mInterval = interval };

    public delegate void ElapsedEventHandler(TimerData data);

    public ElapsedEventHandler? Elapsed
    {
        get => mTimerData.mElapsed;
        set => mTimerData.mElapsed = value;
    }

    /// <summary>A new value counts from the timer's next start.</summary>
    public float Interval
    {
        get => mTimerData.mInterval;
        set => mTimerData.mInterval = value;
    }

    internal TimerData pData => mTimerData;

    public void Start() => TimerManager.StartTimer(this);

    /// <summary>The old routine ends by itself at its next tick, so the timer can start again at once.</summary>
    public void Stop()
    {
        mTimerData.mIsRunning = false;
        mTimerData = new TimerData { mInterval = mTimerData.mInterval, mElapsed = mTimerData.mElapsed };
    }

    public class TimerData
    {
        public float mInterval;
        public ElapsedEventHandler? mElapsed;
        public bool mIsRunning;
    }
}
