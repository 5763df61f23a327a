namespace DEZidaz.AI;

public enum TargetTypes
{
    TARGET,
    TARGET_LOCAL_POSITION,
    AVATAR,
    AVATAR_TARGET,
    PET_PLAY_HOME,
    TARGET_PARENT,
}
