namespace DEZidaz;

/// <summary>Clock that is synchronized with the server once, and then continues with the device's own clock.</summary>
public static class ServerTime
{
    private const float RetryPause = 5;

    private static double mLocalTime;
    private static double mOffsetSeconds;
    private static bool mAsking;

    public static Action<ServiceEvent>? OnServerTimeReady;

    static ServerTime() =>
        Stage.Resetting += () =>
        {
            pServerTime = null;
            mLocalTime = 0;
            mOffsetSeconds = 0;
            mAsking = false;
            OnServerTimeReady = null;
        };

    public static bool pIsReady => pServerTime != null;

    public static DateTime? pServerTime { get; private set; }

    /// <summary>Current time. Based on the device's clock until the server has replied.</summary>
    public static DateTime pCurrentTime =>
        (pServerTime?.AddSeconds(Clock.Real - mLocalTime) ?? DateTime.UtcNow).AddSeconds(mOffsetSeconds);

    public static void Init(bool inForce = false)
    {
        if (mAsking || pServerTime != null && !inForce)
            return;
        mAsking = true;
        UtilService.GetAuthoritativeTime(Reply<DateTime>.Then(AuthoritativeTimeEventHandler), null);
    }

    public static void AuthoritativeTimeEventHandler(DateTime time)
    {
        mAsking = false;
        if (time.Year > 1)
        {
            Store(time.ToUniversalTime());
            OnServerTimeReady?.Invoke(ServiceEvent.COMPLETE);
            return;
        }
        if (!Utilities.IsConnectedToWWW())
            Store(DateTime.UtcNow);
        OnServerTimeReady?.Invoke(ServiceEvent.ERROR);
        Log.Error("GetAuthoritaveTime Failed!");
        // Every level waits for the time, so the request is repeated until the server is available.
        if (pServerTime == null)
            RoutineRunner.RunRoutine(AskAgain());
    }

    public static void ResetOffsetTime() => mOffsetSeconds = 0;

    public static void AddOffsetTime(double seconds) => mOffsetSeconds += seconds;

    /// <summary>Moves the time by years, months, days, hours, minutes and seconds, listed in this order.</summary>
    public static void AddOffsetTime(string duration) => mOffsetSeconds += pCurrentTime.GetOffsetTime(duration);

    private static void Store(DateTime time)
    {
        pServerTime = time;
        mLocalTime = Clock.Real;
    }

    private static System.Collections.IEnumerator AskAgain()
    {
        yield return Wait.RealSeconds(RetryPause);
        Init();
    }
}
