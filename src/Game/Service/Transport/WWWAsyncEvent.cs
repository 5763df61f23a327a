namespace DEZidaz;

public enum WWWAsyncEvent
{
    NONE,
    PROGRESS,
    COMPLETE,
    ERROR,
}
