namespace Zidaz;

using System.Collections;

/// <summary>Coroutine scheduler: resumes all running coroutines when their waits are over.</summary>
internal static class RoutineScheduler
{
    private static readonly List<Routine> All = [];

    public static Routine Start(Component host, IEnumerator steps)
    {
        var routine = new Routine(host, steps);
        if (host.IsDestroyed || !host.Owner.IsActive)
        {
            Log.Warn($"{host.GetType().Name} can't begin a routine: {host.Name} is not active.");
            routine.Stop();
            return routine;
        }
        routine.Step();
        if (!routine.IsDone)
            All.Add(routine);
        return routine;
    }

    public static void StopAll(Component host)
    {
        foreach (var routine in All.ToArray())
            if (ReferenceEquals(routine.Host, host))
                routine.Stop();
    }

    /// <summary>Stops the coroutines whose objects have been destroyed or deactivated.</summary>
    public static void EndOrphans()
    {
        for (var i = All.Count - 1; i >= 0 && All.Count > 0; i--)
            if (i < All.Count && (All[i].Host.IsDestroyed || !All[i].Host.Owner.IsActive))
                All[i].Stop();
    }

    public static void Run()
    {
        var count = All.Count;
        for (var i = 0; i < count; i++)
        {
            var routine = All[i];
            if (!routine.IsDone && !routine.AtEndOfFrame && IsDue(routine))
                routine.Step();
        }
        All.RemoveAll(routine => routine.IsDone);
    }

    public static void RunEndOfFrame()
    {
        // The count is taken first, so that a coroutine that waits for the end of the frame again resumes in the next tick.
        var count = All.Count;
        for (var i = 0; i < count; i++)
            if (!All[i].IsDone && All[i].AtEndOfFrame)
                All[i].Step();
    }

    internal static void Reset() => All.Clear();

    private static bool IsDue(Routine routine)
    {
        try
        {
            return routine.IsDue();
        }
        catch (Exception e)
        {
            Log.Exception(e, routine.Host);
            routine.Stop();
            return false;
        }
    }
}
