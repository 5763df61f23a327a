/*
 * Keeps the goals in mGoalStack by descending priority, so that index 0 is the active goal. Goals
 * enter through AddGoalToStack, which refreshes a duplicate instead of stacking it and hands
 * control over when the top changes. UpdateEntity then runs the active goal's action once per call
 * and counts down the time of the goals below it too. Handlers may change the stack while it is
 * being processed, so the loops and removals here must tolerate that.
 */
namespace DEZidaz.AI;

/// <summary>The priority-ordered goal stack.</summary>
public partial class AIEntity
{
    /// <summary>Adds a goal directly, without a stimulus.</summary>
    public AIGoal? ForceDirectiveAttachment(string inDirectiveName, int inPriorityModifier, SceneObject? inObject)
    {
        AIGoal? latest = null;
        foreach (var directive in _Directives)
        {
            if (directive._Name != inDirectiveName)
                continue;
            latest = new AIGoal(directive, inPriorityModifier, inObject, this, GetObjectAIEntity(inObject));
            AddGoalToStack(latest);
        }
        return latest;
    }

    public AIGoal? GetActiveGoal() => mGoalStack.Count == 0 ? null : mGoalStack[0];

    public AIGoal? FindGoalInStack(string inDirectiveName, SceneObject? inObject) =>
        mGoalStack.Find(goal => goal.mDirective._Name == inDirectiveName && goal.mGoalObject == inObject);

    public AIGoal? AIGoalFindGoalInStack(string inDirectiveName) =>
        mGoalStack.Find(goal => goal.mDirective._Name == inDirectiveName);

    /// <summary>Returns false if the goal is already on the stack; its expiry time is then reset.</summary>
    public bool AddGoalToStack(AIGoal inGoal)
    {
        // Directive name and object identify a goal. Priority is not compared, so a repeated goal
        // keeps its place and its action keeps running.
        if (FindGoalInStack(inGoal.mDirective._Name, inGoal.mGoalObject) is { } known)
        {
            known.mTime = inGoal.mTime;
            return false;
        }
        // Read before the insertion, since CheckActiveGoal needs the old top to see whether the
        // new goal displaced it.
        var former = GetActiveGoal();
        AIStackInsert(inGoal);
        ZVDebug.Log($"Directive ID attached with priority\n{inGoal.mDirective._Name} : {inGoal.mPriority}");
        inGoal.HandleAttach(this, inGoal);
        CheckActiveGoal(former);
        return true;
    }

    /// <summary>Inserts the goal in front of those with the same priority.</summary>
    public void AIStackInsert(AIGoal inGoal)
    {
        // Inserting priority 3 into 5, 3, 1 finds index 1 and gives 5, new 3, 3, 1. An equal
        // newcomer therefore displaces the active goal. If no goal has an equal or lower priority,
        // the index is -1 and the goal goes last.
        var index = mGoalStack.FindIndex(goal => goal.mPriority <= inGoal.mPriority);
        mGoalStack.Insert(index < 0 ? mGoalStack.Count : index, inGoal);
        if (index < 0)
            KeepDebugGoals();
    }

    public void CheckActiveGoal(AIGoal? inFormer)
    {
        // A goal inserted below the top changes nothing. Otherwise the old goal is deactivated
        // first, so that a pet stops its old move before the new goal takes over.
        if (GetActiveGoal() == inFormer)
            return;
        inFormer?.HandleDeactivate();
        GetActiveGoal()?.HandleActivate();
    }

    /// <summary>
    /// The handlers run while the goal is still on the stack. The next goal is activated even if
    /// inCallHandlers is false.
    /// </summary>
    public void RemoveActiveGoal(bool inCallHandlers)
    {
        if (GetActiveGoal() is not { } goal)
            return;
        if (inCallHandlers)
        {
            goal.HandleDeactivate();
            goal.HandleCompletion();
        }
        // A handler may have changed the stack, so remove by reference.
        mGoalStack.Remove(goal);
        KeepDebugGoals();
        GetActiveGoal()?.HandleActivate();
    }

    public void ClearStack(bool inCallHandlers)
    {
        if (inCallHandlers)
        {
            GetActiveGoal()?.HandleDeactivate();
            // Iterates over a copy, because a completion handler that changes the stack would
            // break the enumeration.
            foreach (var goal in mGoalStack.ToArray())
                goal.HandleCompletion();
        }
        mGoalStack.Clear();
    }

    /// <summary>Runs the active goal's action, then removes expired goals.</summary>
    public void UpdateEntity()
    {
        if (GetActiveGoal() is not { } active)
            return;
        // The action is null if the directive names none or an unknown one. Such a goal could
        // never finish, so it is dropped at once.
        if (active.mAction is not { } action || active.mPriority < 1)
        {
            ZVDebug.LogError("Directive ID completed immediately -> No action attached");
            RemoveActiveGoal(true);
        }
        else
        {
            action.mLastUpdateResult = action.HandleUpdate();
            // The listener hears of NEXT but not of KILL, although both remove the goal.
            if (action.mLastUpdateResult == AIUpdateResult.NEXT && pMessageObject is { } listener)
                listener.Send("AIDirectiveDone", active, true);
            // The action or the listener may have put another goal on top, and RemoveActiveGoal
            // would then remove the wrong one.
            if (action.mLastUpdateResult is AIUpdateResult.NEXT or AIUpdateResult.KILL && GetActiveGoal() == active)
                RemoveActiveGoal(true);
        }
        for (var i = mGoalStack.Count - 1; i >= 0; i--)
        {
            if (i >= mGoalStack.Count)
                continue;
            var goal = mGoalStack[i];
            // Waiting goals age as well. With 0.5 seconds left and ticks of 0.2, the time goes to
            // 0.3, 0.1 and -0.1, so the goal is removed on the third tick.
            if (
                goal.mPriority >= 1
                && (goal.mDirective._DecayType == AIDecayType.NEVER || (goal.mTime -= Clock.Delta) >= 0)
            )
                continue;
            mGoalStack.RemoveAt(i);
            KeepDebugGoals();
            goal.HandleCompletion();
        }
    }

    /// <summary>Nothing to do: insertion keeps the stack sorted.</summary>
    public void EvaluateStack() { }

    public void AIStackSort() { }

    // A visible object triggers its stimulus every tick; don't allocate a new goal each time.
    private void AddGoalToStack(AIDirective directive, int priority, SceneObject thing, AIEntity emitter)
    {
        if (FindGoalInStack(directive._Name, thing) is { } known)
            known.mTime = directive._IdleDecayTime;
        else
            AddGoalToStack(new AIGoal(directive, priority, thing, this, emitter));
    }

    private void KeepDebugGoals()
    {
        if (_Debug)
            mDebugGoals = [.. mGoalStack];
    }
}
