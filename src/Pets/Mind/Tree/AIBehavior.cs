namespace DEZidaz.AI;

using System.Collections;

/// <summary>
/// Base class of behavior tree nodes. Its children are the behaviors on the objects directly below its own. A parent
/// calls OnStart, then Think once per tick while the node is active, and OnTerminate at the end.
/// </summary>
public abstract class AIBehavior : Component
{
    /// <summary>While set, an arbiter doesn't replace the running behavior with a more desirable one.</summary>
    public bool _ForceExecution;

    [NotInScene]
    public AIBehaviorState State;

    /// <summary>
    /// Routine (coroutine) that ends with the clip, or a given time before its end. For a looping clip it ends when
    /// another clip plays.
    /// </summary>
    public static Routine WaitFor_AnimOver(
        Component inHost,
        ClipPlayer? inPlayer,
        string inClip,
        float inPreFinishTime
    ) => RoutineWrapper.Start(inHost, AnimOver(inPlayer, inClip, inPreFinishTime));

    public static Routine WaitFor_Any(Component inHost, params IEnumerator[] inRoutines) =>
        RoutineWrapper.Start(
            inHost,
            Together(inHost, inRoutines, wrappers => Array.Exists(wrappers, one => one.IsFinished()))
        );

    public static Routine WaitFor_All(Component inHost, params IEnumerator[] inRoutines) =>
        RoutineWrapper.Start(
            inHost,
            Together(inHost, inRoutines, wrappers => Array.TrueForAll(wrappers, one => one.IsFinished()))
        );

    public abstract AIBehaviorState Think(AIActor inActor);

    public virtual bool CanBeExecuted(AIActor inActor) => true;

    public virtual void OnStart(AIActor inActor) => State = AIBehaviorState.ACTIVE;

    public virtual void OnTerminate(AIActor inActor) => State = AIBehaviorState.INACTIVE;

    public virtual bool IsForcingExecution() => _ForceExecution;

    public AIBehaviorState SetState(AIBehaviorState inState) => State = inState;

    /// <summary>The first behavior on each child object, in scene order.</summary>
    protected List<AIBehavior> FindChildren()
    {
        var found = new List<AIBehavior>();
        foreach (var child in Owner.Children)
            if (child.Get<AIBehavior>() is { } behavior)
                found.Add(behavior);
        return found;
    }

    private static IEnumerator AnimOver(ClipPlayer? player, string name, float early)
    {
        while (
            player != null
            && player.IsPlaying(name)
            && (
                player.Wrap is not (WrapMode.Default or WrapMode.Once)
                || player.GetTime(name) < player.Find(name)!.Length - early
            )
        )
            yield return null;
    }

    private static IEnumerator Together(Component host, IEnumerator[] routines, Func<RoutineWrapper[], bool> isOver)
    {
        var wrappers = Array.ConvertAll(routines, routine => RoutineWrapper.StartWrapper(host, routine));
        while (!isOver(wrappers))
            yield return null;
        foreach (var wrapper in wrappers)
            wrapper.Stop();
    }
}
