namespace DEZidaz.AI;

/// <summary>Phases of the flight in <see cref="AIBehavior_TeleportByFlying"/>.</summary>
public enum TeleportFlyState
{
    FLYING_UP,
    FLYING_DOWN,
    LANDING,
    DONE,
}
