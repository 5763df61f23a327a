namespace Zidaz;

using System.Diagnostics;

/// <summary>How long each part of a tick takes, while somebody measures. Parts follow one another; those inside the picture are the window's.</summary>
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

    /// <summary>What has passed since the last end belongs to this part.</summary>
    public static void End(string part)
    {
        if (!IsOn)
            return;
        var now = Stopwatch.GetTimestamp();
        Taken[part] = Taken.GetValueOrDefault(part) + now - mLast;
        mLast = now;
    }

    /// <summary>Milliseconds of all parts in the order of the tick; begins anew.</summary>
    public static List<(string Part, double Milliseconds)> Take()
    {
        var parts = Taken
            .Select(part => (part.Key, Stopwatch.GetElapsedTime(0, part.Value).TotalMilliseconds))
            .ToList();
        Taken.Clear();
        return parts;
    }
}
