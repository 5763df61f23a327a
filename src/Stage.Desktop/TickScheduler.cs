namespace Zidaz.Desktop;

/// <summary>Fixed-timestep scheduler. After a stall it runs at most three ticks to catch up and drops the rest.</summary>
internal sealed class TickScheduler
{
    private const double Step = 1.0 / Clock.Rate;
    private const int MaxTicks = 3;

    // Seconds by which a tick may run early. Displays never match the clock exactly, but each frame should get one tick.
    private const double Tolerance = Step / 5;

    private double mNext;

    /// <summary>Ticks to run now.</summary>
    public int TakeDueTicks(double now)
    {
        if (now < mNext - Tolerance)
            return 0;
        var due = Math.Min(1 + (int)Math.Max(0, (now - mNext) / Step), MaxTicks);
        mNext = Math.Max(mNext + due * Step, now - Step);
        return due;
    }

    /// <summary>Seconds until the next tick may run.</summary>
    public double TimeUntilNext(double now) => Math.Max(0, mNext - Tolerance - now);

    /// <summary>Restarts the schedule after a pause.</summary>
    public void Restart(double now) => mNext = now;
}
