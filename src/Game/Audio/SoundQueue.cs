namespace DEZidaz;

/// <summary>Sound that plays several clips one after another.</summary>
[SceneRecord]
public class SoundQueue : ISound
{
    public SoundSettings _Settings = new();
    public SoundClip?[] _ClipQueue = [];
    public SoundTriggerList?[] _TriggerQueue = [];

    public SoundQueue() { }

    public SoundQueue(int size, SoundSettings? settings = null)
    {
        _Settings = settings ?? new SoundSettings();
        _ClipQueue = new SoundClip[size];
        _TriggerQueue = new SoundTriggerList[size];
    }

    public SoundQueue(SoundClip?[] clipQueue, SoundSettings settings, SoundTriggerList?[]? triggerQueue = null)
    {
        _Settings = settings;
        _ClipQueue = clipQueue;
        _TriggerQueue = triggerQueue ?? [];
    }

    public SoundChannel? Play(bool inForce = false) => SoundChannel.Play(_ClipQueue, _Settings, _TriggerQueue, inForce);

    public void Clear()
    {
        _Settings = new SoundSettings();
        Array.Clear(_ClipQueue);
        Array.Clear(_TriggerQueue);
    }

    /// <summary>Returns the first free index, or -1 if the queue is full.</summary>
    public int GetNextAvailableIndex() => Array.FindIndex(_ClipQueue, clip => clip == null);

    /// <summary>Adds a clip at the first free index. Returns that, or -1 if the queue is full.</summary>
    public int AddClip(SoundClip clip, SoundTriggerList? triggers = null)
    {
        var index = GetNextAvailableIndex();
        if (index < 0)
            return index;
        _ClipQueue[index] = clip;
        if (index < _TriggerQueue.Length)
            _TriggerQueue[index] = triggers;
        return index;
    }

    public int AddClip(SoundClip clip, SoundTrigger[]? triggers) =>
        AddClip(clip, triggers == null ? null : new SoundTriggerList(triggers));
}
