namespace DEZidaz.AI;

/// <summary>A pet that has nothing else to do keeps to its figure, on land and in water. It never ends by itself.</summary>
public class AIBehavior_KeepBeside : AIBehavior
{
    public override AIBehaviorState Think(AIActor inActor)
    {
        if (AIBones.PetOf(inActor) is { mState: Character_State.idle } pet)
            pet.KeepBeside();
        return State = AIBehaviorState.ACTIVE;
    }
}
