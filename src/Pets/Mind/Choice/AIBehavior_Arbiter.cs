/*
 * Keeps a list of evaluators, asks each how much the actor wants it and runs the behavior that
 * sits beside the winner. Think collects the children once, arbitrates when that is due and then
 * passes control to the chosen behavior. PushEvaluator and RemoveEvaluator change the list at run
 * time and force a new comparison. Each change of winner goes through Forget, so the old behavior
 * is terminated before the next one starts.
 */
namespace DEZidaz.AI;

/// <summary>Utility-AI selector: periodically compares the desirability of its children and runs the highest.</summary>
public class AIBehavior_Arbiter : AIBehavior
{
    /// <summary>
    /// Seconds between evaluations; 0 evaluates only when there is no current behavior or the list has changed.
    /// </summary>
    public float _TimeBetweenArbitrariations = .125f;

    private readonly List<AIEvaluator> mList = [];
    private double mTimeOfLastArbitrariation = -1000;
    private bool mUpdateList = true;
    private bool mForceAbitrate;
    private AIEvaluator? mBestEvaluator;
    private AIBehavior? mBestBehavior;

    public override AIBehaviorState Think(AIActor inActor)
    {
        if (mUpdateList)
            Collect();
        if (State == AIBehaviorState.INACTIVE)
            OnStart(inActor);
        if (
            mForceAbitrate
            || mBestBehavior == null
            || _TimeBetweenArbitrariations > 0 && Clock.Real > mTimeOfLastArbitrariation + _TimeBetweenArbitrariations
        )
            Arbitrate(inActor);
        // Without a behavior to run, the arbiter stays ACTIVE and compares again on the next call.
        return mBestBehavior == null ? AIBehaviorState.ACTIVE : mBestBehavior.Think(inActor);
    }

    public override void OnTerminate(AIActor inActor)
    {
        base.OnTerminate(inActor);
        // Clearing the choice makes the next Think arbitrate afresh, whatever the interval.
        Forget(inActor);
    }

    public void PushEvaluator(AIEvaluator inEvaluator)
    {
        // The children must be collected before the new goal becomes one of them; otherwise a
        // later Collect would add it a second time.
        if (mUpdateList)
            Collect();
        if (mList.Contains(inEvaluator))
            return;
        mList.Add(inEvaluator);
        inEvaluator.Owner.SetParent(Owner);
        mForceAbitrate = true;
    }

    public void RemoveEvaluator(AIEvaluator inEvaluator, AIActor inActor)
    {
        if (!mList.Remove(inEvaluator))
            return;
        mForceAbitrate = true;
        // A running goal is terminated before its object leaves the tree.
        if (mBestEvaluator == inEvaluator)
            Forget(inActor);
        if (inEvaluator != null)
            inEvaluator.Owner.SetParent(null);
    }

    private void Collect()
    {
        mUpdateList = false;
        foreach (var child in Owner.Children)
        {
            if (child.Get<AIEvaluator>() is not { } evaluator)
                continue;
            evaluator.CheckForChildEvaluators();
            mList.Add(evaluator);
        }
    }

    private void Arbitrate(AIActor actor)
    {
        mTimeOfLastArbitrariation = Clock.Real;
        mForceAbitrate = false;
        // A behavior that forces its execution can't be displaced until it has completed or
        // failed. The time and the flag are already reset, so this doesn't repeat the check on
        // every call.
        if (
            mBestBehavior != null
            && mBestBehavior.IsForcingExecution()
            && mBestBehavior.State is not (AIBehaviorState.COMPLETED or AIBehaviorState.FAILED)
        )
            return;
        var choice = (AIEvaluator?)null;
        var best = -1f;
        foreach (var one in mList)
        {
            if (one == null)
                continue;
            var wanted = one.GetDesirability(actor, mBestBehavior != null && one.Owner == mBestBehavior.Owner, null);
            // The first candidate is taken even if its value is below -1, and a tie keeps the
            // earlier one: of .4, .7 and .7 the second wins.
            if (choice == null || wanted > best)
            {
                choice = one;
                best = wanted;
            }
        }
        // An unchanged winner carries on without being restarted.
        if (choice == mBestEvaluator && choice != null)
            return;
        Forget(actor);
        mBestEvaluator = choice;
        mBestBehavior = choice == null ? null : choice.Get<AIBehavior>();
        if (mBestBehavior != null)
            mBestBehavior.OnStart(actor);
    }

    private void Forget(AIActor actor)
    {
        if (mBestBehavior != null)
            mBestBehavior.OnTerminate(actor);
        mBestEvaluator = null;
        mBestBehavior = null;
    }
}
