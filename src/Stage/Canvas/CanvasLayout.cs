namespace Zidaz;

/// <summary>
/// Layout engine for canvases: arranges the children of layout groups and adapts sizes to their content. Requested
/// layout is done before any position is read or written, so that nobody sees an unfinished state. Groups are arranged
/// once more at the end of the tick, because code that fills a list may have moved items in the meantime.
/// </summary>
internal static class CanvasLayout
{
    // Limit that stops layout steps which keep triggering each other.
    private const int MaxSteps = 10000;

    private static readonly Queue<ILayoutStep> Requested = [];
    private static readonly List<LayoutGroup> SecondPass = [];
    private static readonly List<ScrollView> Views = [];
    private static bool mIsRunning;

    static CanvasLayout() =>
        Stage.Resetting += () =>
        {
            Requested.Clear();
            SecondPass.Clear();
            IsWaiting = false;
        };

    /// <summary>True if layout has been requested and isn't already running.</summary>
    public static bool IsWaiting { get; private set; }

    public static void Request(ILayoutStep step)
    {
        if (step.IsRequested)
            return;
        step.IsRequested = true;
        Requested.Enqueue(step);
        IsWaiting = !mIsRunning;
    }

    /// <summary>Records a group that has arranged its children in this tick, for the second pass.</summary>
    public static void QueueSecondPass(LayoutGroup group)
    {
        if (!SecondPass.Contains(group))
            SecondPass.Add(group);
    }

    public static void RunRequested()
    {
        IsWaiting = false;
        mIsRunning = true;
        for (var i = 0; Requested.TryDequeue(out var step); i++)
        {
            step.IsRequested = false;
            if (i > MaxSteps || step is not Component { IsDestroyed: false, Owner.IsLive: true } component)
                continue;
            if (i == MaxSteps)
                Log.Error($"The layout of {component.Name} never comes to rest.");
            ExceptionGuard.Run(component, static component => ((ILayoutStep)component).Arrange());
        }
        mIsRunning = false;
    }

    /// <summary>Layout phase of the tick.</summary>
    public static void Run()
    {
        if (IsWaiting)
            RunRequested();
        RunSecondPass();
        foreach (var component in SceneIndex.OfType(typeof(Canvas)))
            ((Canvas)component).FollowCamera();
        Views.Clear();
        foreach (var component in SceneIndex.OfType(typeof(ScrollView)))
            if (component.IsActive)
                Views.Add((ScrollView)component);
        foreach (var view in Views)
        {
            ExceptionGuard.Run(view, static view => view.FollowLayout());
        }
        DeveloperView.EndTick();
    }

    private static void RunSecondPass()
    {
        if (SecondPass.Count == 0)
            return;
        mIsRunning = true;
        foreach (var group in SecondPass)
        {
            if (group.IsDestroyed)
                continue;
            ExceptionGuard.Run(group, static group => group.PlaceAgain());
        }
        mIsRunning = false;
        RunRequested();
        SecondPass.Clear();
    }
}
