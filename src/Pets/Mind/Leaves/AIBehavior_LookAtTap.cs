namespace DEZidaz.AI;

/// <summary>A pet that has nothing else to do looks for a while where the child taps. It never ends by itself.</summary>
public class AIBehavior_LookAtTap : AIBehavior
{
    public override AIBehaviorState Think(AIActor inActor)
    {
        if (AIBones.PetOf(inActor) is { mState: Character_State.idle } pet)
            pet.LookAtTap();
        return State = AIBehaviorState.ACTIVE;
    }
}
