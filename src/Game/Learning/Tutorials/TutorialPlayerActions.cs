namespace DEZidaz;

/// <summary>What a step asks of the avatar; a tutorial that has one acts on it.</summary>
public enum TutorialPlayerActions
{
    NONE,
    ENABLE,
    DISABLE,
    VISIBLE,
    INVISIBLE,
    ENABLE_CONTROL,
    DISABLE_CONTROL,
}
