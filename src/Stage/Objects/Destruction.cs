namespace Zidaz;

/// <summary>Destroys objects and components: they leave the scene immediately, and their last hooks run at the end of the tick.</summary>
internal static class Destruction
{
    private static readonly List<Component> Waiting = [];

    public static void Begin(SceneObject top, bool atOnce)
    {
        var dying = new List<Component>();
        top.Detach();
        Mark(top, dying);
        RoutineScheduler.EndOrphans();
        Stage.TreeChanged();
        Finish(dying, atOnce);
    }

    public static void Begin(Component component, bool atOnce)
    {
        if (component is Transform)
            throw new InvalidOperationException("A transform goes only with its object.");
        component.Owner.DetachComponent(component);
        Mark(component);
        RoutineScheduler.EndOrphans();
        Finish([component], atOnce);
    }

    /// <summary>Runs the disable and destroy hooks that are pending. Called at the end of each tick.</summary>
    public static void RunHooks()
    {
        while (Waiting.Count > 0)
        {
            var dying = Waiting.ToArray();
            Waiting.Clear();
            RunHooks(dying);
        }
    }

    private static void Finish(List<Component> dying, bool atOnce)
    {
        if (atOnce)
            RunHooks([.. dying]);
        else
            Waiting.AddRange(dying);
    }

    private static void RunHooks(Component[] dying)
    {
        foreach (var component in dying)
            if (component.Running)
                Lifecycle.Disable(component);
        foreach (var component in dying)
        {
            if (!component.Created)
                continue;
            component.Created = false;
            ExceptionGuard.Run(component, static component => component.CallDestroy());
        }
    }

    private static void Mark(SceneObject o, List<Component> dying)
    {
        if (o.IsLive)
            SceneIndex.Remove(o);
        o.MarkDestroyed();
        foreach (var component in o.Components)
        {
            Mark(component);
            dying.Add(component);
        }
        for (var i = 0; i < o.ChildCount; i++)
            Mark(o.GetChild(i), dying);
    }

    private static void Mark(Component component)
    {
        SceneIndex.Remove(component);
        component.MarkDestroyed();
        if (component is ColliderBase collider)
            collider.Invalidate();
    }
}
