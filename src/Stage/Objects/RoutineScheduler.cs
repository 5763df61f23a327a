namespace Zidaz;

using System.Collections;

/// <summary>Coroutine scheduler: resumes all running coroutines when their waits are over.</summary>
internal static class RoutineScheduler
{
    private static readonly List<Routine> All = [];

    // Coroutines that haven't reached their first wait yet. One of them may start another.
    private static readonly List<Routine> Starting = [];

    public static Routine Start(Component host, IEnumerator steps)
    {
        var routine = new Routine(host, steps);
        if (host.IsDestroyed || !host.Owner.IsActive)
        {
            Log.Warn($"{host.GetType().Name} can't begin a routine: {host.Name} is not active.");
            routine.Stop();
            return routine;
        }
        Starting.Add(routine);
        routine.Step();
        Starting.Remove(routine);
        if (!routine.IsDone)
            All.Add(routine);
        return routine;
    }

    public static void StopAll(Component host)
    {
        foreach (var routine in (Routine[])[.. All, .. Starting])
            if (ReferenceEquals(routine.Host, host))
                routine.Stop();
    }

    /// <summary>Stops the coroutines whose objects have been destroyed or deactivated.</summary>
    public static void EndOrphans()
    {
        EndOrphans(Starting);
        EndOrphans(All);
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

    internal static void Reset()
    {
        All.Clear();
        Starting.Clear();
    }

    private static void EndOrphans(List<Routine> routines)
    {
        for (var i = routines.Count - 1; i >= 0 && routines.Count > 0; i--)
            if (i < routines.Count && (routines[i].Host.IsDestroyed || !routines[i].Host.Owner.IsActive))
                routines[i].Stop();
    }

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
