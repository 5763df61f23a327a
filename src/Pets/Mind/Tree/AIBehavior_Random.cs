/*
 * Delegates to a single child, whose index OnStart picks and OnTerminate clears. In between,
 * pCurrent resolves the index and Think passes on that child's result. Without a valid index
 * pCurrent is null, and Think reports COMPLETED.
 */
namespace DEZidaz.AI;

/// <summary>Runs one of its children, picked at random on each start.</summary>
public class AIBehavior_Random : AIBehavior
{
    private List<AIBehavior>? mList;
    private int mCurrentBehavior = -1;

    [Living]
    private AIBehavior? pCurrent =>
        mList != null && mCurrentBehavior >= 0 && mCurrentBehavior < mList.Count
            ? mList[mCurrentBehavior].OrNull()
            : null;

    public override void OnStart(AIActor inActor)
    {
        mList ??= FindChildren();
        base.OnStart(inActor);
        if (mList.Count == 0)
            return;
        // The last child is never picked at random.
        mCurrentBehavior = Chance.Range(0, Math.Max(mList.Count - 1, 1));
        pCurrent!.OnStart(inActor);
    }

    /// <summary>
    /// A child that has ended isn't ticked again; its stored state is returned instead.
    /// </summary>
    public override AIBehaviorState Think(AIActor inActor) =>
        pCurrent is not { } child ? AIBehaviorState.COMPLETED
        : child.State == AIBehaviorState.ACTIVE ? child.Think(inActor)
        : child.State;

    public override void OnTerminate(AIActor inActor)
    {
        base.OnTerminate(inActor);
        pCurrent?.OnTerminate(inActor);
        // Cleared last, because pCurrent needs the index to find the child to terminate.
        mCurrentBehavior = -1;
    }
}
