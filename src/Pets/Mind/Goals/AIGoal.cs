/*
 * Binds a directive to its target object and owner, and creates the action that the directive
 * names. The entity sorts its stack by mPriority, counts mTime down and calls the Handle methods,
 * which pass the call on to the action or do nothing without one.
 */
namespace DEZidaz.AI;

/// <summary>A goal on an entity's stack, with its target object.</summary>
public class AIGoal
{
    public int mPriority;
    public AIDirective mDirective = new();
    public AIAction? mAction;

    /// <summary>Seconds until it expires.</summary>
    public float mTime;
    public SceneObject? mGoalObject;

    [Living]
    public AIEntity? mGoalEntity
    {
        get => field.OrNull();
        set;
    }

    public AIEntity mOwnerEntity = null!;

    public AIGoal() { }

    public AIGoal(
        AIDirective inDirective,
        int inPriorityModifier,
        SceneObject? inGoalObject,
        AIEntity inOwner,
        AIEntity? inGoalEntity
    )
    {
        mDirective = inDirective;
        mGoalObject = inGoalObject;
        mOwnerEntity = inOwner;
        mGoalEntity = inGoalEntity;
        mTime = inDirective._IdleDecayTime;
        // A base of 10 with a modifier of -3 gives 7. UpdateEntity discards goals below 1.
        mPriority = inDirective._BasePriority + inPriorityModifier;
        // Leaves mAction null without the error that GetActionInstance logs for an unknown name.
        if (inDirective._ActionName.Length == 0)
            return;
        mAction = AIAction.GetActionInstance(inDirective._ActionName);
        // Comes last, so that the action finds the goal's fields filled in. AddGoalToStack
        // attaches it again, so HandleAttach must bear repeated calls.
        HandleAttach(inOwner, this);
    }

    public string GetActionName() => mDirective._ActionName;

    public void HandleAttach(AIEntity inEntity, AIGoal inGoal) => mAction?.HandleAttach(inEntity, inGoal);

    public void HandleActivate() => mAction?.HandleActivate();

    public void HandleDeactivate() => mAction?.HandleDeactivate();

    public void HandleCompletion() => mAction?.HandleCompletion();

    public string GetDebugString() =>
        $"Goal: dir=[{mDirective._Name}] Entity:[{mOwnerEntity.Owner.Name}] Priority:[{mPriority}]{(mGoalObject == null ? "" : $" target: [{mGoalObject.Name}]")}";
}
