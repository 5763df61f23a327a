namespace DEZidaz.Util;

/// <summary>Repeating timer that calls a handler. The interval is in milliseconds.</summary>
public class Timer(float interval = 0)
{
    public delegate void ElapsedEventHandler(TimerData data);

    public ElapsedEventHandler? Elapsed
    {
        get => pData.mElapsed;
        set => pData.mElapsed = value;
    }

    /// <summary>Interval in milliseconds. A change takes effect the next time the timer is started.</summary>
    public float Interval
    {
        get => pData.mInterval;
        set => pData.mInterval = value;
    }

    internal TimerData pData { get; private set; } = new() { mInterval = interval };

    public void Start() => TimerManager.StartTimer(this);

    /// <summary>Stops the timer. It can be restarted at once, since the old coroutine has its own data and ends by itself.</summary>
    public void Stop()
    {
        pData.mIsRunning = false;
        pData = new TimerData { mInterval = pData.mInterval, mElapsed = pData.mElapsed };
    }

    /// <summary>State of a timer, shared with its coroutine.</summary>
    public class TimerData
    {
        public float mInterval;
        public ElapsedEventHandler? mElapsed;
        public bool mIsRunning;
    }
}
