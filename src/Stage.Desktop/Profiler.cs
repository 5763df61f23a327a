namespace Zidaz.Desktop;

using System.Diagnostics;

/// <summary>
/// Profiler for the option "--measure": milliseconds for each phase of a tick, the slowest ticks, draw calls, memory and
/// garbage collection.
/// </summary>
internal sealed class Profiler
{
    private readonly TimeSpan mProcessorTime = Process.GetCurrentProcess().TotalProcessorTime;
    private readonly long mStart = Stopwatch.GetTimestamp();
    private readonly long mAllocatedBytes = GC.GetTotalAllocatedBytes();
    private readonly int mCollections = GC.CollectionCount(0);
    private readonly List<double> mTicks = [];
    private int mFrames;
    private int mDrawCalls;

    public Profiler()
    {
        TickProfiler.TakeTimes();
        TickProfiler.IsEnabled = true;
    }

    /// <summary>Number of ticks so far.</summary>
    public int TickCount => mTicks.Count;

    public void AddTick(double milliseconds, bool hasNewFrame, int drawCalls)
    {
        mTicks.Add(milliseconds);
        if (!hasNewFrame)
            return;
        mFrames++;
        mDrawCalls += drawCalls;
    }

    public string CreateReport()
    {
        var seconds = Stopwatch.GetElapsedTime(mStart).TotalSeconds;
        var process = Process.GetCurrentProcess();
        var text = new System.Text.StringBuilder();
        text.AppendLine($"{mTicks.Count / seconds:f1} ticks and {mFrames / seconds:f1} pictures a second");
        mTicks.Sort();
        text.AppendLine(
            $"slowest tick {mTicks[^1]:f1} ms, 99 % take at most {mTicks[(mTicks.Count - 1) * 99 / 100]:f1} ms"
        );
        foreach (var (part, milliseconds) in TickProfiler.TakeTimes())
        {
            var isPicture = part.StartsWith("picture");
            text.AppendLine(
                $"{part, -24}{milliseconds / Math.Max(isPicture ? mFrames : mTicks.Count, 1), 8:f3} ms a {(isPicture ? "picture" : "tick")}"
            );
        }
        text.AppendLine(
            $"{mDrawCalls / Math.Max(mFrames, 1)} draw calls; {process.WorkingSet64 >> 20} MB; {(process.TotalProcessorTime - mProcessorTime).TotalSeconds / seconds:p0} of a core"
        );
        text.Append(
            $"{(GC.GetTotalAllocatedBytes() - mAllocatedBytes) / mTicks.Count} bytes of garbage a tick, {GC.CollectionCount(0) - mCollections} collections"
        );
        return text.ToString();
    }
}
