namespace DEZidaz;

/// <summary>Stages of a server call.</summary>
public enum ServiceEvent
{
    NONE,
    PROGRESS,
    COMPLETE,
    ERROR,
}
