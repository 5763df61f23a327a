namespace DEZidaz;

/// <summary>Actions of a tutorial step on the avatar. Only tutorials with an avatar carry them out.</summary>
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
