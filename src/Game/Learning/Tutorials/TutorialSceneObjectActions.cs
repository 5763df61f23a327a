namespace DEZidaz;

/// <summary>What a step does to an object of the scene.</summary>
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
