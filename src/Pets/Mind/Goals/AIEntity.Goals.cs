namespace DEZidaz.AI;

/// <summary>The stack of goals.</summary>
public partial class AIEntity
{
    /// <summary>Wants something without having noticed anything.</summary>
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

    /// <summary>False for one that is wanted already: it is only remembered for longer.</summary>
    public bool AddGoalToStack(AIGoal inGoal)
    {
        if (FindGoalInStack(inGoal.mDirective._Name, inGoal.mGoalObject) is { } known)
        {
            known.mTime = inGoal.mTime;
            return false;
        }
        var former = GetActiveGoal();
        AIStackInsert(inGoal);
        ZVDebug.Log($"Directive ID attached with priority\n{inGoal.mDirective._Name} : {inGoal.mPriority}");
        inGoal.HandleAttach(this, inGoal);
        CheckActiveGoal(former);
        return true;
    }

    /// <summary>Before those that are as important.</summary>
    public void AIStackInsert(AIGoal inGoal)
    {
        var index = mGoalStack.FindIndex(goal => goal.mPriority <= inGoal.mPriority);
        mGoalStack.Insert(index < 0 ? mGoalStack.Count : index, inGoal);
        if (index < 0)
            KeepDebugGoals();
    }

    public void CheckActiveGoal(AIGoal? inFormer)
    {
        if (GetActiveGoal() == inFormer)
            return;
        inFormer?.HandleDeactivate();
        GetActiveGoal()?.HandleActivate();
    }

    public void RemoveActiveGoal(bool inCallHandlers)
    {
        if (GetActiveGoal() is not { } goal)
            return;
        if (inCallHandlers)
        {
            goal.HandleDeactivate();
            goal.HandleCompletion();
        }
        // A handler may have changed the stack.
        mGoalStack.Remove(goal);
        KeepDebugGoals();
        GetActiveGoal()?.HandleActivate();
    }

    public void ClearStack(bool inCallHandlers)
    {
        if (inCallHandlers)
        {
            GetActiveGoal()?.HandleDeactivate();
            foreach (var goal in mGoalStack.ToArray())
                goal.HandleCompletion();
        }
        mGoalStack.Clear();
    }

    /// <summary>Works on the goal that counts, then forgets what nobody reminds it of.</summary>
    public void UpdateEntity()
    {
        if (GetActiveGoal() is not { } active)
            return;
        if (active.mAction is not { } action || active.mPriority < 1)
        {
            ZVDebug.LogError("Directive ID completed immediately -> No action attached");
            RemoveActiveGoal(true);
        }
        else
        {
            action.mLastUpdateResult = action.HandleUpdate();
            if (action.mLastUpdateResult == AIUpdateResult.NEXT && pMessageObject is { } listener)
                listener.Send("AIDirectiveDone", active, true);
            if (action.mLastUpdateResult is AIUpdateResult.NEXT or AIUpdateResult.KILL && GetActiveGoal() == active)
                RemoveActiveGoal(true);
        }
        for (var i = mGoalStack.Count - 1; i >= 0; i--)
        {
            if (i >= mGoalStack.Count)
                continue;
            var goal = mGoalStack[i];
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

    /// <summary>The stack is in order already.</summary>
    public void EvaluateStack() { }

    public void AIStackSort() { }

    // A thing that stays in sight reminds of itself in every tick, which makes no goal each time.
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
