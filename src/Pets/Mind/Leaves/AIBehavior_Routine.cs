/*
 * Lets a routine drive the behavior: OnStart launches RoutineFunction on the actor, and Think
 * merely reports the State that the routine has set.
 */
namespace DEZidaz.AI;

using System.Collections;

/// <summary>Base class of behaviors written as a routine (coroutine), which sets the state itself.</summary>
public class AIBehavior_Routine : AIBehavior
{
    private RoutineWrapper? mWrapper;

    public override void OnStart(AIActor inActor) =>
        mWrapper = RoutineWrapper.StartWrapper(inActor, RoutineFunction(inActor, this));

    public override AIBehaviorState Think(AIActor inActor) => State;

    public override void OnTerminate(AIActor inActor)
    {
        // Stopped before the base call, so that the routine can't change State afterwards.
        mWrapper?.Stop();
        mWrapper = null;
        base.OnTerminate(inActor);
    }

    /// <summary>
    /// An override must set State itself, including a final COMPLETED or FAILED, or else Think
    /// repeats the last value.
    /// </summary>
    protected virtual IEnumerator RoutineFunction(AIActor inActor, AIBehavior inBehavior)
    {
        State = AIBehaviorState.ACTIVE;
        yield return null;
        State = AIBehaviorState.COMPLETED;
    }
}
