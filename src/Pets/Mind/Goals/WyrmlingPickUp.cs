namespace DEZidaz.AI;

/// <summary>Takes it in its mouth. Nobody else wants it from then on.</summary>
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
