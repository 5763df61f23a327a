namespace DEZidaz;

/// <summary>Stages of an HTTP transfer.</summary>
public enum WWWAsyncEvent
{
    NONE,
    PROGRESS,
    COMPLETE,
    ERROR,
}
