namespace DEZidaz.AI;

/// <summary>Result of an action's update: keep running, done, or abort.</summary>
public enum AIUpdateResult
{
    REPEAT,
    NEXT,
    KILL,
    NULL,
}
