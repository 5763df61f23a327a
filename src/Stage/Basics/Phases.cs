namespace Zidaz;

using System.Diagnostics;

/// <summary>Profiler for the phases of a tick: adds up the time that each one takes while measuring is switched on.</summary>
internal static class Phases
{
    private static readonly Dictionary<string, long> Taken = [];
    private static long mLast;

    public static bool IsOn { get; set; }

    public static void Begin()
    {
        if (IsOn)
            mLast = Stopwatch.GetTimestamp();
    }

    /// <summary>Ends a phase: the time since the end of the previous one is added to it.</summary>
    public static void End(string part)
    {
        if (!IsOn)
            return;
        var now = Stopwatch.GetTimestamp();
        Taken[part] = Taken.GetValueOrDefault(part) + now - mLast;
        mLast = now;
    }

    /// <summary>Returns the milliseconds spent in each phase, in the order of the tick, and restarts the measurement.</summary>
    public static List<(string Part, double Milliseconds)> Take()
    {
        var parts = Taken
            .Select(part => (part.Key, Stopwatch.GetElapsedTime(0, part.Value).TotalMilliseconds))
            .ToList();
        Taken.Clear();
        return parts;
    }
}
