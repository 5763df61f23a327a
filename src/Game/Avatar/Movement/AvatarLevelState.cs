namespace DEZidaz.Avatar;

/// <summary>Kind of level that the child is in.</summary>
public enum AvatarLevelState
{
    NORMAL,
    RACING,
    FLIGHTSCHOOL,
    TARGETPRACTICE,
    WORLDEVENT,
}
