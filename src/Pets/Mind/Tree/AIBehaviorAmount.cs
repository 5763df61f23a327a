namespace DEZidaz.AI;

/// <summary>How many children must fail or complete for the parent to do the same.</summary>
public enum AIBehaviorAmount
{
    ANY,
    ALL,
    NEVER,
}
