namespace DEZidaz.AI;

public enum TeleportFlyState
{
    FLYING_UP,
    FLYING_DOWN,
    LANDING,
    DONE,
}
