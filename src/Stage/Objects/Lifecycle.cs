namespace Zidaz;

/// <summary>
/// Runs the lifecycle hooks of components when objects are created, activated or deactivated. For a scene, a copy or an
/// activated tree, all creation hooks run first (parents before children), then all enable hooks; start hooks are
/// queued.
/// </summary>
internal static class Lifecycle
{
    private static readonly List<Component> StartQueue = [];
    private static long mSerial;

    public static void BringToLife(SceneObject top) => BringToLife([top]);

    /// <summary>Adds whole trees at once, so that no creation hook sees another tree half built.</summary>
    public static void BringToLife(ReadOnlySpan<SceneObject> tops)
    {
        var on = new List<SceneObject>();
        foreach (var top in tops)
        {
            Register(top);
            if (top.Active && (top.Parent is null || top.Parent.IsActive))
                MarkActive(top, on);
        }
        Stage.TreeChanged();
        RunHooks(on);
    }

    public static void BringToLife(Component component)
    {
        Register(component);
        if (component.Owner.IsActive)
            Create(component);
        if (component.Created && component.IsActive && !component.Running)
            Enable(component);
    }

    /// <summary>Updates the active state after a change to the object's own flag or to its parent.</summary>
    public static void Refresh(SceneObject top)
    {
        if (!top.IsLive)
            return;
        var should = top.Active && (top.Parent is null || top.Parent.IsActive);
        if (should == top.IsActive)
            return;
        top.Parent?.Transform.ChildrenChanged();
        Stage.TreeChanged();
        var changed = new List<SceneObject>();
        if (should)
        {
            MarkActive(top, changed);
            RunHooks(changed);
            return;
        }
        MarkInactive(top, changed);
        RoutineScheduler.EndOrphans();
        foreach (var o in changed)
        foreach (var component in o.Components)
            if (component.Running && !component.IsActive)
                Disable(component);
    }

    /// <summary>Runs the enable or disable hook after the component's own switch has changed.</summary>
    public static void UpdateEnabled(Component component)
    {
        if (component.IsActive == component.Running)
            return;
        if (component.Running)
            Disable(component);
        else
            Enable(component);
    }

    /// <summary>Runs the queued start hooks, including those that are queued while it runs.</summary>
    public static void RunStarts()
    {
        for (var i = 0; i < StartQueue.Count; i++)
        {
            var component = StartQueue[i];
            component.StartQueued = false;
            if (component.Started || !component.Running || !component.IsActive)
                continue;
            component.Started = true;
            ExceptionGuard.Run(component, static component => component.CallStart());
            if (component.Running)
                UpdateList.Register(component);
        }
        StartQueue.Clear();
    }

    public static void Disable(Component component)
    {
        component.Running = false;
        ExceptionGuard.Run(component, static component => component.CallDisable());
    }

    internal static void Reset()
    {
        StartQueue.Clear();
        mSerial = 0;
    }

    private static void RunHooks(List<SceneObject> objects)
    {
        foreach (var o in objects)
        foreach (var component in o.Components)
            if (o.IsActive)
                Create(component);
        foreach (var o in objects)
        foreach (var component in o.Components)
            if (component.Created && component.IsActive && !component.Running)
                Enable(component);
    }

    private static void Create(Component component)
    {
        if (component.Created || component.IsDestroyed)
            return;
        component.Created = true;
        if (component.TypeInfo.HasSeen)
            VisibilityNotifier.Register(component);
        ExceptionGuard.Run(component, static component => component.CallCreate());
    }

    private static void Enable(Component component)
    {
        component.Running = true;
        ExceptionGuard.Run(component, static component => component.CallEnable());
        if (!component.Running)
            return;
        if (component.Started)
        {
            UpdateList.Register(component);
        }
        else if (!component.StartQueued)
        {
            component.StartQueued = true;
            StartQueue.Add(component);
        }
    }

    private static void MarkActive(SceneObject o, List<SceneObject> changed)
    {
        o.IsActive = true;
        changed.Add(o);
        for (var i = 0; i < o.ChildCount; i++)
            if (o.GetChild(i).Active)
                MarkActive(o.GetChild(i), changed);
    }

    private static void MarkInactive(SceneObject o, List<SceneObject> changed)
    {
        o.IsActive = false;
        changed.Add(o);
        for (var i = 0; i < o.ChildCount; i++)
            if (o.GetChild(i).IsActive)
                MarkInactive(o.GetChild(i), changed);
    }

    private static void Register(SceneObject o)
    {
        if (o.IsLive)
            return;
        o.IsLive = true;
        SceneIndex.Add(o);
        foreach (var component in o.Components)
            Register(component);
        for (var i = 0; i < o.ChildCount; i++)
            Register(o.GetChild(i));
    }

    private static void Register(Component component)
    {
        component.Serial = ++mSerial;
        if (component is ILayoutStep step)
            step.Register();
        else if (component is ColliderBase collider)
            collider.Register();
        SceneIndex.Add(component);
    }
}
