namespace DEZidaz.AI;

/// <summary>How many children must end a way for the whole to do so.</summary>
public enum AIBehaviorAmount
{
    ANY,
    ALL,
    NEVER,
}
