namespace Zidaz.Desktop;

using System.Diagnostics;

/// <summary>Profiler for the option "--measure": milliseconds for each phase of a tick, draw calls, memory and garbage collection.</summary>
internal sealed class Measuring
{
    private readonly TimeSpan mProcessor = Process.GetCurrentProcess().TotalProcessorTime;
    private readonly long mStart = Stopwatch.GetTimestamp();
    private readonly long mGarbage = GC.GetTotalAllocatedBytes();
    private readonly int mCollections = GC.CollectionCount(0);
    private int mTicks;
    private int mPictures;
    private int mCalls;

    public Measuring()
    {
        Phases.Take();
        Phases.IsOn = true;
    }

    public void Add(bool hasPicture, int calls)
    {
        mTicks++;
        if (!hasPicture)
            return;
        mPictures++;
        mCalls += calls;
    }

    public string Tell()
    {
        var seconds = Stopwatch.GetElapsedTime(mStart).TotalSeconds;
        var process = Process.GetCurrentProcess();
        var text = new System.Text.StringBuilder();
        text.AppendLine($"{mTicks / seconds:f1} ticks and {mPictures / seconds:f1} pictures a second");
        foreach (var (part, milliseconds) in Phases.Take())
        {
            var isPicture = part.StartsWith("picture");
            text.AppendLine(
                $"{part, -24}{milliseconds / Math.Max(isPicture ? mPictures : mTicks, 1), 8:f3} ms a {(isPicture ? "picture" : "tick")}"
            );
        }
        text.AppendLine(
            $"{mCalls / Math.Max(mPictures, 1)} draw calls; {process.WorkingSet64 >> 20} MB; {(process.TotalProcessorTime - mProcessor).TotalSeconds / seconds:p0} of a core"
        );
        text.Append(
            $"{(GC.GetTotalAllocatedBytes() - mGarbage) / Math.Max(mTicks, 1)} bytes of garbage a tick, {GC.CollectionCount(0) - mCollections} collections"
        );
        return text.ToString();
    }
}
