/*
 * Ticks its children in one Think call and reduces their states to a single result. An INACTIVE
 * node starts itself and its children first; then mResults counts the children by state and IsMet
 * compares the counts with the two conditions. The children are looked up once, on the first start
 * or tick.
 */
namespace DEZidaz.AI;

/// <summary>Runs all its children at the same time.</summary>
public class AIBehavior_Parallel : AIBehavior
{
    public AIBehaviorAmount FailCondition = AIBehaviorAmount.ALL;
    public AIBehaviorAmount CompletedCondition = AIBehaviorAmount.ALL;

    /// <summary>True until the children have been collected. If a scene sets it to false, there are none.</summary>
    public bool UpdateList = true;

    /// <summary>
    /// Indexed by the numeric value of AIBehaviorState, which therefore has to stay within 0 to 3.
    /// </summary>
    private readonly int[] mResults = new int[4];
    private List<AIBehavior> mList = [];

    public override void OnStart(AIActor inActor)
    {
        Collect();
        foreach (var child in mList)
            child.OnStart(inActor);
        base.OnStart(inActor);
    }

    public override AIBehaviorState Think(AIActor inActor)
    {
        if (State == AIBehaviorState.INACTIVE)
            OnStart(inActor);
        Collect();
        Array.Clear(mResults);
        // A child that is no longer ACTIVE isn't ticked again, but its state still counts in this
        // tick's tally.
        foreach (var child in mList)
            mResults[(int)(child.State == AIBehaviorState.ACTIVE ? child.Think(inActor) : child.State)]++;
        // Failure is tested first, so it wins when both conditions are met in the same tick.
        if (IsMet(FailCondition, AIBehaviorState.FAILED))
            return State = AIBehaviorState.FAILED;
        return IsMet(CompletedCondition, AIBehaviorState.COMPLETED)
            ? State = AIBehaviorState.COMPLETED
            : AIBehaviorState.ACTIVE;
    }

    public override void OnTerminate(AIActor inActor)
    {
        foreach (var child in mList)
            child.OnTerminate(inActor);
        base.OnTerminate(inActor);
    }

    public override bool IsForcingExecution() =>
        base.IsForcingExecution() || mList.Exists(child => child.IsForcingExecution());

    /// <summary>
    /// Of 3 children, 1 FAILED and 2 COMPLETED satisfy ANY for either kind, but ALL for neither.
    /// </summary>
    private bool IsMet(AIBehaviorAmount condition, AIBehaviorState kind) =>
        condition == AIBehaviorAmount.ANY && mResults[(int)kind] > 0
        || condition == AIBehaviorAmount.ALL && mResults[(int)kind] == mList.Count;

    private void Collect()
    {
        if (!UpdateList)
            return;
        UpdateList = false;
        mList = FindChildren();
    }
}
