namespace DEZidaz;

/// <summary>Actions of a tutorial step on an object in the scene.</summary>
public enum TutorialSceneObjectActions
{
    NONE,
    ENABLE,
    DISABLE,
    VISIBLE,
    INVISIBLE,
    START_ANIM,
    STOP_ANIM,
}
