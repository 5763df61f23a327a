namespace DEZidaz.AI;

/// <summary>How a behaviour goes on; whoever runs it counts an idle one as done.</summary>
public enum AIBehaviorState
{
    INACTIVE,
    ACTIVE,
    FAILED,
    COMPLETED,
}
