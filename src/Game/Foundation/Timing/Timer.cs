namespace DEZidaz.Util;

/// <summary>Calls a handler again and again; the interval is in milliseconds.</summary>
public class Timer(float interval = 0)
{
    public delegate void ElapsedEventHandler(TimerData data);

    public ElapsedEventHandler? Elapsed
    {
        get => pData.mElapsed;
        set => pData.mElapsed = value;
    }

    /// <summary>A new value counts from the timer's next start.</summary>
    public float Interval
    {
        get => pData.mInterval;
        set => pData.mInterval = value;
    }

    internal TimerData pData { get; private set; } = new() { mInterval = interval };

    public void Start() => TimerManager.StartTimer(this);

    /// <summary>The old routine ends by itself at its next tick, so the timer can start again at once.</summary>
    public void Stop()
    {
        pData.mIsRunning = false;
        pData = new TimerData { mInterval = pData.mInterval, mElapsed = pData.mElapsed };
    }

    public class TimerData
    {
        public float mInterval;
        public ElapsedEventHandler? mElapsed;
        public bool mIsRunning;
    }
}
