namespace DEZidaz;

/// <summary>State of a pet that stays in its room.</summary>
public enum InactiveWumbleState
{
    SLEEP = 0,
    EAT = 1,
    SIT = 2,
    IDLE = 3,
    DESTINATION_REACHED = 4,
}
