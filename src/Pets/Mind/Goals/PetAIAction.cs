/*
 * Finds the pet on the entity's pObject when attached. Without one it only logs an error, so
 * subclasses must check mWyrmling for null.
 */
namespace DEZidaz.AI;

/// <summary>Base class of the actions of a pet.</summary>
public class PetAIAction : AIAction
{
    public RaisedPet? mWyrmling;
    /// <summary>
    /// True until a subclass's HandleActivate clears it.
    /// </summary>
    public bool mInitFailed = true;

    public override void HandleAttach(AIEntity inEntity, AIGoal inGoal)
    {
        base.HandleAttach(inEntity, inGoal);
        mWyrmling = inEntity.pObject?.Get<RaisedPet>();
        if (mWyrmling == null)
            ZVDebug.LogError("Wyrmling Action can only be attached to RuzaziveRoz");
    }
}
