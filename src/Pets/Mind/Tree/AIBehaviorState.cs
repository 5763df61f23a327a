namespace DEZidaz.AI;

/// <summary>Execution state of a behavior. Parents treat INACTIVE as finished.</summary>
public enum AIBehaviorState
{
    INACTIVE,
    ACTIVE,
    FAILED,
    COMPLETED,
}
