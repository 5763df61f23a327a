/*
 * Multiplies `_Priority` by one of two factors, depending on whether the behavior's CanBeExecuted
 * accepts the actor.
 */
namespace DEZidaz.AI;

/// <summary>Scales its priority by whether the behavior can be executed.</summary>
public class AIEvaluator_ValidBehavior : AIEvaluator
{
    public float _PriorityFactorWhenValid = 1;
    public float _PriorityFactorWhenInvalid;

    private AIBehavior? mBehavior;

    public override float OnGetDesirability(AIActor inActor, bool inIsActive, AIBehavior? inBehavior)
    {
        if (mBehavior == null)
            mBehavior = Get<AIBehavior>();
        // The caller's behavior wins over the one found beside this component. With neither, the
        // invalid factor applies, which is 0 by default.
        var behavior = inBehavior == null ? mBehavior : inBehavior;
        return _Priority
            * (
                behavior != null && behavior.CanBeExecuted(inActor)
                    ? _PriorityFactorWhenValid
                    : _PriorityFactorWhenInvalid
            );
    }
}
