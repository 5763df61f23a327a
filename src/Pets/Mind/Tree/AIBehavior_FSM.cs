/*
 * Runs the child whose index was last selected through MoveToState, MoveToPreviousState or
 * SetFSM_State. OnStart, Think and OnTerminate are forwarded to that child; with no valid index
 * the node just stays ACTIVE. The children are collected once, so indexes stay stable and children
 * added later aren't seen.
 */
namespace DEZidaz.AI;

/// <summary>
/// Finite state machine: runs the one child selected from outside. An optional history allows going back.
/// </summary>
public class AIBehavior_FSM : AIBehavior
{
    private const int LongestHistory = 20;

    private readonly List<int> mPreviousStates = [];
    private AIBehavior[]? mStates;
    private int mCurrentState = -1;

    [Living]
    private AIBehavior? pCurrent => IsCurrentStateValid() ? mStates![mCurrentState].OrNull() : null;

    public override void OnStart(AIActor inActor)
    {
        Collect();
        base.OnStart(inActor);
        pCurrent?.OnStart(inActor);
    }

    public override AIBehaviorState Think(AIActor inActor)
    {
        Collect();
        return State = pCurrent is { } state ? state.Think(inActor) : AIBehaviorState.ACTIVE;
    }

    public override void OnTerminate(AIActor inActor)
    {
        base.OnTerminate(inActor);
        pCurrent?.OnTerminate(inActor);
    }

    public virtual bool MoveToState(int inIndex, AIActor inActor, bool inAllowGoBack)
    {
        // Returns before the history is touched, so selecting the running state again neither
        // records nor clears anything.
        if (inIndex == mCurrentState)
            return true;
        if (inAllowGoBack)
        {
            // Records -1 too if no state was selected: moving from none to 0 and then to 2 leaves
            // -1 and 0.
            mPreviousStates.Add(mCurrentState);
            if (mPreviousStates.Count > LongestHistory)
                mPreviousStates.RemoveAt(0);
        }
        else
        {
            ResetStateHistory();
        }
        SetFSM_State(inIndex, inActor);
        return true;
    }

    public virtual bool MoveToPreviousState(AIActor inActor)
    {
        if (mPreviousStates.Count == 0)
            return false;
        var former = mPreviousStates[^1];
        mPreviousStates.RemoveAt(mPreviousStates.Count - 1);
        // An invalid entry such as -1 is used up without a switch.
        if (IsStateValid(former))
            SetFSM_State(former, inActor);
        return true;
    }

    public virtual void ResetStateHistory() => mPreviousStates.Clear();

    /// <summary>Switches to the state with this index; -1 for none.</summary>
    public void SetFSM_State(int inIndex, AIActor inActor)
    {
        Collect();
        if (inIndex == mCurrentState)
            return;
        // pCurrent is looked up through mCurrentState on each use, so this line reaches the old
        // child and the same call after the assignment reaches the new one.
        pCurrent?.OnTerminate(inActor);
        mCurrentState = inIndex;
        pCurrent?.OnStart(inActor);
    }

    /// <summary>
    /// Gives -1 both for an unknown name and before the children are collected.
    /// </summary>
    public int FindStateIndex(string inName) =>
        mStates == null ? -1 : Array.FindIndex(mStates, state => state.Owner.Name == inName);

    public bool IsStateValid(int inIndex) => mStates != null && inIndex >= 0 && inIndex < mStates.Length;

    public bool IsCurrentStateValid() => IsStateValid(mCurrentState);

    protected override void OnCreate()
    {
        base.OnCreate();
        Collect();
    }

    /// <summary>
    /// Does nothing once mStates is set, so callers needn't know whether OnCreate has run.
    /// </summary>
    private void Collect() => mStates ??= [.. FindChildren()];
}
