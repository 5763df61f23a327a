/*
 * Starts the pet's move from HandleUpdate and then polls it: REPEAT while it is under way, NEXT
 * once it has arrived or the goal's object is no longer valid.
 */
namespace DEZidaz.AI;

/// <summary>Moves the pet to the goal's object, walking or flying.</summary>
public class PetMoveTo : PetAIAction
{
    public const string Name = "WyrmlingMoveTo";

    /// <summary>
    /// Compares the destination too, so a move to something else does not count as progress.
    /// </summary>
    private bool pIsOnItsWay =>
        mWyrmling!.GetState() == Character_State.move && mWyrmling.GetMoveToTransform() == mGoal.mGoalObject!.Transform;

    public override void HandleActivate() => mInitFailed = mWyrmling == null || !IsGoalObjectOK();

    public override AIUpdateResult HandleUpdate()
    {
        if (mInitFailed || mWyrmling == null)
            return AIUpdateResult.NEXT;
        if (!IsGoalObjectOK())
        {
            // Stops only a move toward this goal's object, not one that was started for something
            // else.
            if (mGoal.mGoalObject != null && pIsOnItsWay)
                mWyrmling.MoveToDone(null);
            return AIUpdateResult.NEXT;
        }
        var place = mGoal.mGoalObject!.Transform;
        if (mWyrmling._MoveToDone && mWyrmling.GetMoveToTransform() == place)
        {
            // Cleared here, or the next move to the same object would count as done at once.
            mWyrmling._MoveToDone = false;
            return AIUpdateResult.NEXT;
        }
        // DoMoveTo is called only when the pet is not on its way, so a running move is not
        // restarted on each update.
        return !pIsOnItsWay && mWyrmling.DoMoveTo(place, false, mWyrmling._CanFly)
            ? AIUpdateResult.NEXT
            : AIUpdateResult.REPEAT;
    }

    public override void HandleDeactivate()
    {
        if (mWyrmling != null && mWyrmling.GetState() == Character_State.move)
            mWyrmling.MoveToDone(null);
    }
}
