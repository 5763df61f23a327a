namespace DEZidaz.AI;

using System.Collections;

/// <summary>
/// A node in the tree of what somebody does. Its children are the behaviours of the objects below its own; one tree serves any actor.
/// Whoever runs a behaviour starts it, thinks it once a tick while it is active, and terminates it.
/// </summary>
public abstract class AIBehavior : Component
{
    /// <summary>While it runs, nothing more important may take its place.</summary>
    public bool _ForceExecution;

    [NotInScene]
    public AIBehaviorState State;

    /// <summary>Ends when a clip has, or a little before. One that loops ends only when another one plays.</summary>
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

    /// <summary>The first behaviour of each object below this one, in their order.</summary>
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
