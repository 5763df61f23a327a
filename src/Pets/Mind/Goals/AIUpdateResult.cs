namespace DEZidaz.AI;

public enum AIUpdateResult
{
    REPEAT,
    NEXT,
    KILL,
    NULL,
}
