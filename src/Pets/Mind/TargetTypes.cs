namespace DEZidaz.AI;

/// <summary>How an <see cref="AITarget"/> finds its position.</summary>
public enum TargetTypes
{
    TARGET,
    TARGET_LOCAL_POSITION,
    AVATAR,
    AVATAR_TARGET,
    PET_PLAY_HOME,
    TARGET_PARENT,
}
