/*
 * Steps through pList with mCurrentIndex, ticking only the current child. When that child ends,
 * Think counts its result, terminates it, moves on and checks the two conditions, so several short
 * children can finish in one tick. OnStart begins a new round by resetting the children, the index
 * and the counts. PushBehavior and RemoveBehavior change the same list from outside while it may
 * be running.
 */
namespace DEZidaz.AI;

/// <summary>Runs its children one after another, sorted by object name.</summary>
public class AIBehavior_Sequence : AIBehavior
{
    public AIBehaviorAmount FailCondition = AIBehaviorAmount.ALL;
    /// <summary>
    /// NEVER also makes the sequence start over at the end of the list, even if Loop is false.
    /// </summary>
    public AIBehaviorAmount CompletedCondition = AIBehaviorAmount.ALL;
    public bool Loop;

    /// <summary>Completes at most one child per tick.</summary>
    public bool YieldAfterEveryAction;
    public bool _RemoveBehaviorsAfterCompleted;
    /// <summary>
    /// Has an effect only together with _RemoveBehaviorsAfterCompleted.
    /// </summary>
    public bool _DestroyBehaviorsAfterCompleted;

    private readonly int[] mResults = new int[4];
    private int mCurrentIndex;
    private bool mUpdateList = true;

    public List<AIBehavior> pList { get; } = [];

    [Living]
    private AIBehavior? pCurrent =>
        mCurrentIndex >= 0 && mCurrentIndex < pList.Count ? pList[mCurrentIndex].OrNull() : null;

    public override void OnStart(AIActor inActor)
    {
        Collect();
        // Clears the states left from the last round before the first child starts.
        foreach (var child in pList)
            child.SetState(AIBehaviorState.INACTIVE);
        mCurrentIndex = 0;
        pCurrent?.OnStart(inActor);
        State = AIBehaviorState.ACTIVE;
        Array.Clear(mResults);
    }

    public override AIBehaviorState Think(AIActor inActor)
    {
        if (State is AIBehaviorState.INACTIVE or AIBehaviorState.COMPLETED || pCurrent == null)
            OnStart(inActor);
        Collect();
        // Taken before a finished child can be removed: if the only child completes and is
        // removed, pList.Count is 0, but the tally of 1 still equals this count and meets ALL.
        var count = pList.Count;
        while (pCurrent is { } child)
        {
            // A disabled child is passed over as COMPLETED and counts as such in the tally.
            var result = child.Enabled ? child.Think(inActor) : AIBehaviorState.COMPLETED;
            if (result == AIBehaviorState.ACTIVE)
                return result;
            mResults[(int)result]++;
            child.OnTerminate(inActor);
            if (_RemoveBehaviorsAfterCompleted)
            {
                // The next child slides into the same index, so the index advances only when
                // nothing is removed.
                pList.Remove(child);
                if (_DestroyBehaviorsAfterCompleted)
                    Destroy(child);
            }
            else
            {
                mCurrentIndex++;
            }
            if (IsMet(FailCondition, AIBehaviorState.FAILED, count, result))
                return State = AIBehaviorState.FAILED;
            if (IsMet(CompletedCondition, AIBehaviorState.COMPLETED, count, result))
                return State = AIBehaviorState.COMPLETED;
            if (mCurrentIndex >= pList.Count)
            {
                // The end of the list completes the sequence even if neither condition was met, as
                // with 2 children completed and 1 failed when both conditions are ALL.
                if (!Loop && CompletedCondition != AIBehaviorAmount.NEVER)
                    return State = AIBehaviorState.COMPLETED;
                OnStart(inActor);
            }
            else if (pCurrent.Enabled)
            {
                pCurrent.OnStart(inActor);
            }
            // Return once per round, or a loop whose children end at once would never leave this method.
            if (YieldAfterEveryAction || mCurrentIndex == 0)
                return State = AIBehaviorState.ACTIVE;
        }
        // Reached when there is no current child even after a restart, as with an empty list.
        return AIBehaviorState.COMPLETED;
    }

    public override void OnTerminate(AIActor inActor)
    {
        pCurrent?.OnTerminate(inActor);
        base.OnTerminate(inActor);
    }

    public override bool IsForcingExecution() =>
        base.IsForcingExecution() || pCurrent is { } child && child.IsForcingExecution();

    /// <summary>Moves the behavior to the front of the list and starts it.</summary>
    public void PushBehavior(AIBehavior inBehavior, AIActor inActor)
    {
        // Has to precede the insertion, or the first collection would later append the found
        // children to a list that already holds the pushed one.
        Collect();
        // Keeps a behavior that is pushed again from being listed twice.
        pList.Remove(inBehavior);
        pList.Insert(0, inBehavior);
        inBehavior.OnStart(inActor);
        inBehavior.Owner.SetParent(Owner);
    }

    public void RemoveBehavior(AIBehavior inBehavior, AIActor inActor)
    {
        // A child that isn't current only leaves the list; it is neither terminated nor detached
        // from its parent.
        if (pCurrent != inBehavior)
        {
            pList.Remove(inBehavior);
            return;
        }
        inBehavior.Owner.SetParent(null);
        inBehavior.OnTerminate(inActor);
        pList.Remove(inBehavior);
        // The index now points to the child that followed, if there is one, so that one starts.
        pCurrent?.OnStart(inActor);
    }

    private bool IsMet(AIBehaviorAmount condition, AIBehaviorState kind, int count, AIBehaviorState latest) =>
        condition == AIBehaviorAmount.ANY
            && (latest == kind || mResults[(int)kind] > 0 && kind == AIBehaviorState.COMPLETED)
        || condition == AIBehaviorAmount.ALL && mResults[(int)kind] == count;

    private void Collect()
    {
        if (!mUpdateList)
            return;
        mUpdateList = false;
        // Ordinal order compares character by character: "Step10" comes before "Step2".
        pList.AddRange(FindChildren().OrderBy(child => child.Owner.Name, StringComparer.Ordinal));
    }
}
