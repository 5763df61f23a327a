namespace Zidaz.Desktop;

using System.Diagnostics;

/// <summary>
/// Measures latency as the child experiences it: the time until the first frame, until the first screen that responds
/// to taps, and from a tap to the next such screen.
/// </summary>
internal sealed class LatencyMeter
{
    /// <summary>Seconds after which a screen counts as one without anything to tap.</summary>
    private const double MaxSeconds = 10;

    private readonly HashSet<SceneObject> mTapped = [];
    private readonly List<double> mScreens = [];
    private DateTime mSince = Process.GetCurrentProcess().StartTime;
    private double mFirstFrame;

    /// <summary>True while each new frame is searched for objects to tap. That takes more time and memory than many scenes do.</summary>
    public bool IsSearching { get; private set; } = true;

    /// <summary>Checks the screen after each tick.</summary>
    public void Update(bool hasNewFrame)
    {
        foreach (var touch in Inputs.Touches)
        {
            if (touch.Phase == TouchPhase.Began)
                FindTargets(mTapped);
            if (touch.Phase == TouchPhase.Ended)
            {
                mSince = DateTime.Now;
                IsSearching = true;
            }
        }
        if (!hasNewFrame || !IsSearching || Stage.Scene.Name.Length == 0)
            return;
        var seconds = (DateTime.Now - mSince).TotalSeconds;
        if (mFirstFrame == 0)
            mFirstFrame = seconds;
        if (seconds > MaxSeconds + (mScreens.Count == 0 ? mFirstFrame : 0))
        {
            IsSearching = false;
            return;
        }
        var targets = new HashSet<SceneObject>();
        FindTargets(targets);
        // It counts as a new screen if none of the objects that could be tapped before is still there.
        if (targets.Count == 0 || targets.Overlaps(mTapped))
            return;
        mScreens.Add(seconds);
        IsSearching = false;
    }

    public string CreateReport() =>
        $"first picture after {mFirstFrame:f2} s, "
        + (mScreens.Count == 0 ? "nothing to tap" : $"first screen that takes a tap after {mScreens[0]:f2} s")
        + string.Concat(mScreens.Skip(1).Select(seconds => $", the next one {seconds:f2} s after its tap"));

    /// <summary>Finds all objects that handle taps. A single object that covers the whole screen, such as a title, doesn't count.</summary>
    private static void FindTargets(HashSet<SceneObject> targets)
    {
        const int Step = 40;
        targets.Clear();
        var isWhole = true;
        for (var x = Step / 2; x < Screen.Width; x += Step)
        {
            for (var y = Step / 2; y < Screen.Height; y += Step)
            {
                if (
                    PointerDispatcher.Find<IPointerClick>(Pointers.FindTop(new Vector2(x, y), out _, out _).Object) is
                    { } target
                )
                    targets.Add(target);
                else
                    isWhole = false;
            }
        }
        if (isWhole && targets.Count == 1)
            targets.Clear();
    }
}
