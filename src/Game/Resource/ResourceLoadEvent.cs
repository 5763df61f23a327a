namespace DEZidaz;

/// <summary>Stages of a resource request.</summary>
public enum ResourceLoadEvent
{
    NONE,
    PROGRESS,
    COMPLETE,
    ERROR,
}
