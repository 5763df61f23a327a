namespace DEZidaz;

public enum ResourceLoadEvent
{
    NONE,
    PROGRESS,
    COMPLETE,
    ERROR,
}
