namespace DEZidaz;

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
