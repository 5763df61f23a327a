namespace DEZidaz.AI;

/// <summary>
/// Picks the goal's object up in the pet's mouth and stops its stimuli, so that no other pet wants it.
/// </summary>
public class WyrmlingPickUp : PetAIAction
{
    public const string Name = "WyrmlingPickUp";

    public override void HandleActivate()
    {
        mInitFailed = mWyrmling == null || mGoal.mGoalObject == null;
        if (mInitFailed)
            return;
        mWyrmling!.DoPickUp(mGoal.mGoalObject!.Transform);
        AIEntity.GetObjectAIEntity(mGoal.mGoalObject)?.DisableAI();
    }

    public override AIUpdateResult HandleUpdate() => AIUpdateResult.NEXT;
}
