namespace Zidaz;

using System.Diagnostics;

/// <summary>Profiler for the phases of a tick: adds up the time that each one takes while measuring is switched on.</summary>
internal static class TickProfiler
{
    private static readonly Dictionary<string, long> Elapsed = [];
    private static long mLast;

    public static bool IsEnabled { get; set; }

    public static void Begin()
    {
        if (IsEnabled)
            mLast = Stopwatch.GetTimestamp();
    }

    /// <summary>Ends a phase: the time since the end of the previous one is added to it.</summary>
    public static void End(string part)
    {
        if (!IsEnabled)
            return;
        var now = Stopwatch.GetTimestamp();
        Elapsed[part] = Elapsed.GetValueOrDefault(part) + now - mLast;
        mLast = now;
    }

    /// <summary>Returns the milliseconds spent in each phase, in the order of the tick, and restarts the measurement.</summary>
    public static List<(string Part, double Milliseconds)> TakeTimes()
    {
        var parts = Elapsed
            .Select(part => (part.Key, Stopwatch.GetElapsedTime(0, part.Value).TotalMilliseconds))
            .ToList();
        Elapsed.Clear();
        return parts;
    }
}
