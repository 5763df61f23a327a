namespace DEZidaz;

/// <summary>Event of an audio channel: the argument of "OnSnEvent" and of the message named after the event.</summary>
public struct SoundEvent
{
    public SoundEventType mType;
    public string mPool;
    public string mChannel;
    public string? mTrigger;
    public SoundClip? mClip;
}
