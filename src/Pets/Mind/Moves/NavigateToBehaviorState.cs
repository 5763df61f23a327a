namespace DEZidaz.AI;

/// <summary>Steps of <see cref="AIBehavior_NavigateTo"/>.</summary>
public enum NavigateToBehaviorState
{
    WAITING,
    MOVING_BACKWARDS,
    FOLLOWING_PATH,
    FLYING_TO,
    TELEPORTING,
}
