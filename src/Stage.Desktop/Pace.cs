namespace Zidaz.Desktop;

/// <summary>When the next tick is due. Who is late catches up by at most three ticks; the rest of the delay is forgotten.</summary>
internal sealed class Pace
{
    private const double Step = 1.0 / Clock.Rate;
    private const int Most = 3;

    // Displays are never exactly as fast as the clock: a tick may come this much too early, so that each picture gets one.
    private const double Slack = Step / 5;

    private double mNext;

    /// <summary>Ticks to run now.</summary>
    public int Take(double now)
    {
        if (now < mNext - Slack)
            return 0;
        var due = Math.Min(1 + (int)Math.Max(0, (now - mNext) / Step), Most);
        mNext = Math.Max(mNext + due * Step, now - Step);
        return due;
    }

    /// <summary>Seconds until the next tick may run.</summary>
    public double Left(double now) => Math.Max(0, mNext - Slack - now);

    /// <summary>Begins anew after a rest.</summary>
    public void Restart(double now) => mNext = now;
}
