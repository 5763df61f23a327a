/*
 * Wraps a routine so that each step first checks whether it or an ancestor has finished. While a
 * step runs, CurrentContext names its wrapper, and Begin takes that as the parent of any routine
 * started meanwhile. Stopping a parent therefore reaches its descendants through IsFinished,
 * without a list of children.
 */
namespace DEZidaz.AI;

using System.Collections;

/// <summary>A routine (coroutine) that ends when the routine that started it does.</summary>
public class RoutineWrapper
{
    /// <summary>The routine being stepped at the moment; the parent of any that is started now.</summary>
    public static RoutineWrapper? CurrentContext { get; private set; }

    static RoutineWrapper() => Stage.Resetting += () => CurrentContext = null;

    public bool Finished { get; private set; }

    public RoutineWrapper? Parent { get; private init; }

    public static Routine Start(Component inHost, IEnumerator inRoutine) => Begin(inHost, inRoutine).Handle;

    public static RoutineWrapper StartWrapper(Component inHost, IEnumerator inRoutine) =>
        Begin(inHost, inRoutine).Wrapper;

    /// <summary>
    /// Only sets the flag; the routine ends when its next step is due.
    /// </summary>
    public void Stop() => Finished = true;

    public bool IsFinished() => Finished || Parent != null && Parent.IsFinished();

    private static (RoutineWrapper Wrapper, Routine Handle) Begin(Component host, IEnumerator routine)
    {
        var wrapper = new RoutineWrapper { Parent = CurrentContext };
        var handle = host.StartRoutine(wrapper.Run(routine));
        // If the host runs the first step at once, Run leaves CurrentContext null. Restoring it
        // gives further routines started in the same step the same parent.
        CurrentContext = wrapper.Parent;
        return (wrapper, handle);
    }

    private IEnumerator Run(IEnumerator routine)
    {
        while (true)
        {
            CurrentContext = this;
            var goesOn = !IsFinished() && routine.MoveNext();
            CurrentContext = null;
            if (!goesOn)
                break;
            yield return routine.Current;
        }
        // Also ends the routines started by this one, at their next check.
        Finished = true;
    }
}
