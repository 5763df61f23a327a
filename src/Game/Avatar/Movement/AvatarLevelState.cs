namespace DEZidaz.Avatar;

/// <summary>What kind of level the child is in.</summary>
public enum AvatarLevelState
{
    NORMAL,
    RACING,
    FLIGHTSCHOOL,
    TARGETPRACTICE,
    WORLDEVENT,
}
