namespace Zidaz;

/// <summary>
/// Places what follows from other things: children of groups, sizes that fit a text or a group. What is asked for is done
/// before anybody reads or writes a place, so nothing is seen half arranged. At the end of the tick it is done once more: code
/// that fills a list may have written places since.
/// </summary>
internal static class CanvasLayout
{
    // Steps that answer each other without end are stopped here.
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

    /// <summary>Something is asked for and not being done already.</summary>
    public static bool IsWaiting { get; private set; }

    public static void Ask(ILayoutStep step)
    {
        if (step.IsAsked)
            return;
        step.IsAsked = true;
        Asked.Enqueue(step);
        IsWaiting = !mSettling;
    }

    /// <summary>A group has placed its children in this tick.</summary>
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

    /// <summary>The step of the tick.</summary>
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
