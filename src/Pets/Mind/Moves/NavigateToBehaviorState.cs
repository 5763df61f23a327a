namespace DEZidaz.AI;

public enum NavigateToBehaviorState
{
    WAITING,
    MOVING_BACKWARDS,
    FOLLOWING_PATH,
    FLYING_TO,
    TELEPORTING,
}
