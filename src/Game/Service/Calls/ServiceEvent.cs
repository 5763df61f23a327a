namespace DEZidaz;

public enum ServiceEvent
{
    NONE,
    PROGRESS,
    COMPLETE,
    ERROR,
}
