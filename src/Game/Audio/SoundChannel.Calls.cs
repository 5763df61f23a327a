namespace DEZidaz;

/// <summary>Overloads for playing sounds. Each returns the channel that plays, or null if none could be acquired.</summary>
public partial class SoundChannel
{
    public static SoundChannel? Play(SoundClip? clip) => Play(clip, "", 0, false, null);

    public static SoundChannel? Play(SoundClip? clip, int priority) => Play(clip, "", priority, false, null);

    public static SoundChannel? Play(SoundClip? clip, bool force) => Play(clip, "", 0, force, null);

    public static SoundChannel? Play(SoundClip? clip, int priority, bool force) =>
        Play(clip, "", priority, force, null);

    public static SoundChannel? Play(SoundClip? clip, string? poolName, bool force) =>
        Play(clip, poolName, 0, force, null);

    public static SoundChannel? Play(SoundClip? clip, string? poolName, int inPriority, bool inForce) =>
        Play(clip, poolName, inPriority, inForce, null);

    public static SoundChannel? Play(SoundClip? inClip, string? inPool, bool inForce, SceneObject? inEventTarget) =>
        Play(inClip, inPool, 0, inForce, inEventTarget);

    public static SoundChannel? Play(SoundClip? clip, string channelName) =>
        Play(clip, null, channelName, 0, false, null);

    public static SoundChannel? Play(SoundClip? clip, string channelName, int priority) =>
        Play(clip, null, channelName, priority, false, null);

    public static SoundChannel? Play(SoundClip? clip, string? poolName, string channelName, bool force) =>
        Play(clip, poolName, channelName, 0, force, null);

    public static SoundChannel? Play(SoundClip? clip, string? poolName, string channelName, int priority, bool force) =>
        Play(clip, poolName, channelName, priority, force, null);

    public static SoundChannel? Play(
        SoundClip? clip,
        string? poolName,
        string channelName,
        bool force,
        SceneObject? eventTarget
    ) => Play(clip, poolName, channelName, 0, force, eventTarget);

    public static SoundChannel? Play(
        SoundClip? clip,
        string? poolName,
        int priority,
        bool force,
        SceneObject? eventTarget
    ) => Begin(AcquireChannel(poolName, priority, force), channel => channel.pClip = clip, priority, eventTarget);

    public static SoundChannel? Play(
        SoundClip? clip,
        string? poolName,
        string channelName,
        int priority,
        bool force,
        SceneObject? eventTarget
    ) =>
        Begin(
            AcquireChannel(poolName, channelName, priority, force),
            channel => channel.pClip = clip,
            priority,
            eventTarget
        );

    public static SoundChannel? Play(
        SoundClip?[] clipQueue,
        string? poolName,
        int priority,
        bool force,
        SceneObject? eventTarget
    ) =>
        Begin(
            AcquireChannel(poolName, priority, force),
            channel => channel.pClipQueue = clipQueue,
            priority,
            eventTarget
        );

    public static SoundChannel? Play(SoundClip? clip, SoundSettings settings, bool force) =>
        Play(clip, settings, null, force);

    public static SoundChannel? Play(SoundClip? clip, SoundSettings settings, SoundTriggerList? triggers, bool force)
    {
        var channel = AcquireChannel(settings._Pool, settings._Channel, settings._Priority, force);
        if (channel == null)
            return null;
        channel.pClip = clip;
        if (triggers != null)
            channel.pTriggers = triggers;
        channel.Play(settings);
        return channel;
    }

    public static SoundChannel? Play(
        SoundClip?[] clipQueue,
        SoundSettings settings,
        SoundTriggerList?[]? triggerQueue,
        bool force
    )
    {
        var channel = AcquireChannel(settings._Pool, settings._Channel, settings._Priority, force);
        if (channel == null)
            return null;
        // The queue loops as a whole, not its single clips.
        channel.pLoopQueue = settings._Loop;
        channel.pClipQueue = clipQueue;
        channel.pTriggerQueue = triggerQueue;
        channel.Play(new SoundSettings(settings) { _Loop = false });
        return channel;
    }

    private static SoundChannel? Begin(
        SoundChannel? channel,
        Action<SoundChannel> setClips,
        int priority,
        SceneObject? eventTarget
    )
    {
        if (channel == null)
            return null;
        setClips(channel);
        channel._EventTarget = eventTarget;
        if (channel.pDefaultSettings is { } settings)
        {
            // A looping clip would keep the rest of the queue from ever being played.
            var loops = settings._Loop && channel._ClipQueue.Length == 0;
            channel.ApplySettings(
                new SoundSettings(settings)
                {
                    _Loop = loops,
                    _Priority = priority,
                    _EventTarget = eventTarget,
                }
            );
        }
        channel.Play();
        return channel;
    }
}
