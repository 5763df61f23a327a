namespace Zidaz;

/// <summary>
/// Layout engine for canvases: arranges the children of layout groups and adapts sizes to their content. Requested
/// layout is done before any position is read or written, so that nobody sees an unfinished state. Groups are arranged
/// once more at the end of the tick, because code that fills a list may have moved items in the meantime.
/// </summary>
internal static class CanvasLayout
{
    // Limit that stops layout steps which keep triggering each other.
    private const int MostSteps = 10000;

    private static readonly Queue<ILayoutStep> Asked = [];
    private static readonly List<LayoutGroup> Placed = [];
    private static readonly List<ScrollView> Views = [];
    private static bool mSettling;

    static CanvasLayout() =>
        Stage.Resetting += () =>
        {
            Asked.Clear();
            Placed.Clear();
            IsWaiting = false;
        };

    /// <summary>True if layout has been requested and isn't already running.</summary>
    public static bool IsWaiting { get; private set; }

    public static void Ask(ILayoutStep step)
    {
        if (step.IsAsked)
            return;
        step.IsAsked = true;
        Asked.Enqueue(step);
        IsWaiting = !mSettling;
    }

    /// <summary>Records a group that has arranged its children in this tick, for the second pass.</summary>
    public static void Remember(LayoutGroup group)
    {
        if (!Placed.Contains(group))
            Placed.Add(group);
    }

    public static void Settle()
    {
        IsWaiting = false;
        mSettling = true;
        for (var i = 0; Asked.TryDequeue(out var step); i++)
        {
            step.IsAsked = false;
            if (i > MostSteps || step is not Component { IsDestroyed: false, Owner.IsLive: true } component)
                continue;
            if (i == MostSteps)
                Log.Error($"The layout of {component.Name} never comes to rest.");
            try
            {
                step.Arrange();
            }
            catch (Exception e)
            {
                Log.Exception(e, component);
            }
        }
        mSettling = false;
    }

    /// <summary>Layout phase of the tick.</summary>
    public static void Run()
    {
        if (IsWaiting)
            Settle();
        PlaceAgain();
        foreach (var component in SceneIndex.OfKind(typeof(Canvas)))
            ((Canvas)component).FollowCamera();
        Views.Clear();
        foreach (var component in SceneIndex.OfKind(typeof(ScrollView)))
            if (component.IsActive)
                Views.Add((ScrollView)component);
        foreach (var view in Views)
        {
            try
            {
                view.FollowLayout();
            }
            catch (Exception e)
            {
                Log.Exception(e, view);
            }
        }
        DeveloperView.EndTick();
    }

    private static void PlaceAgain()
    {
        if (Placed.Count == 0)
            return;
        mSettling = true;
        foreach (var group in Placed)
        {
            if (group.IsDestroyed)
                continue;
            try
            {
                group.PlaceAgain();
            }
            catch (Exception e)
            {
                Log.Exception(e, group);
            }
        }
        mSettling = false;
        Settle();
        Placed.Clear();
    }
}
