namespace DEZidaz.AI;

/// <summary>Makes an idle pet follow beside its owner's avatar, on land and in water. Never completes.</summary>
public class AIBehavior_KeepBeside : AIBehavior
{
    public override AIBehaviorState Think(AIActor inActor)
    {
        if (AIBones.PetOf(inActor) is { mState: Character_State.idle } pet)
            pet.KeepBeside();
        return State = AIBehaviorState.ACTIVE;
    }
}
