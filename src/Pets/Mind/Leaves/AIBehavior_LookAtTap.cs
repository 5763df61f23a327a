namespace DEZidaz.AI;

/// <summary>Makes an idle pet look for a while at the spot that the child tapped. Never completes.</summary>
public class AIBehavior_LookAtTap : AIBehavior
{
    public override AIBehaviorState Think(AIActor inActor)
    {
        if (AIBones.PetOf(inActor) is { mState: Character_State.idle } pet)
            pet.LookAtTap();
        return State = AIBehaviorState.ACTIVE;
    }
}
