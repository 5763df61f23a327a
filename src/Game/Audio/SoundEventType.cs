namespace DEZidaz;

/// <summary>Types of events that an audio channel sends to its target.</summary>
public enum SoundEventType
{
    NONE,
    PLAY,
    PAUSE,
    STOP,
    END,
    END_QUEUE,
    TRIGGER,
}
