namespace DEZidaz.AI;

/// <summary>Base class of the actions that carry out a goal while it is on top of the stack.</summary>
public class AIAction
{
    // Action names used in scene data, including older aliases.
    private static readonly Dictionary<string, Func<AIAction>> mKinds = new()
    {
        [PetMoveTo.Name] = () => new PetMoveTo(),
        ["RedodeMoveTo"] = () => new PetMoveTo(),
        [WyrmlingPickUp.Name] = () => new WyrmlingPickUp(),
        ["RedodePickUp"] = () => new WyrmlingPickUp(),
    };

    public AIEntity mEntity = null!;
    public AIGoal mGoal = null!;
    public AIUpdateResult mLastUpdateResult = AIUpdateResult.NULL;

    public static AIAction? GetActionInstance(string inName)
    {
        if (mKinds.TryGetValue(inName, out var make))
            return make();
        ZVDebug.LogError("Missing action class " + inName);
        return null;
    }

    public virtual void HandleAttach(AIEntity inEntity, AIGoal inGoal)
    {
        mEntity = inEntity;
        mGoal = inGoal;
    }

    public virtual void HandleActivate() { }

    public virtual AIUpdateResult HandleUpdate() => AIUpdateResult.NEXT;

    public virtual AIInterruptResult HandleInterrupt() => AIInterruptResult.OK;

    public virtual void HandleDeactivate() { }

    public virtual void HandleCompletion() { }

    /// <summary>True if the goal's object still exists and its stimulus is switched on.</summary>
    public bool IsGoalObjectOK()
    {
        if (mGoal.mGoalObject == null)
        {
            ZVDebug.LogError("The goal is null");
            return false;
        }
        return mGoal.mGoalEntity == null || mGoal.mGoalEntity is { Enabled: true, _StimulusOn: true };
    }
}
