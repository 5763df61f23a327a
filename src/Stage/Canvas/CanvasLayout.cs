namespace Zidaz;

/// <summary>
/// Places what follows from other things: children of groups, sizes that fit a text or a group. What is asked for is done
/// before anybody reads or writes a place, so nothing is seen half arranged, and at the end of the tick at the latest.
/// </summary>
internal static class CanvasLayout
{
    // Steps that answer each other without end are stopped here.
    private const int MostSteps = 10000;

    private static readonly Queue<ILayoutStep> Asked = [];
    private static bool mSettling;

    static CanvasLayout() => Stage.Resetting += () =>
    {
        Asked.Clear();
        IsWaiting = false;
    };

    /// <summary>Something is asked for and not being done already.</summary>
    public static bool IsWaiting { get; private set; }

    public static void Ask(ILayoutStep step)
    {
        if (step.IsAsked) return;
        step.IsAsked = true;
        Asked.Enqueue(step);
        IsWaiting = !mSettling;
    }

    public static void Settle()
    {
        IsWaiting = false;
        mSettling = true;
        for (var i = 0; Asked.TryDequeue(out var step); i++)
        {
            step.IsAsked = false;
            if (i > MostSteps || step is not Component { IsDestroyed: false, Owner.IsLive: true } component) continue;
            if (i == MostSteps) Log.Error($"The layout of {component.Name} never comes to rest.");
            try { step.Arrange(); }
            catch (Exception e) { Log.Exception(e, component); }
        }
        mSettling = false;
    }

    public static void Run()
    {
        if (IsWaiting) Settle();
    }
}
