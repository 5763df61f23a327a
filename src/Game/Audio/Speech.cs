namespace DEZidaz;

/// <summary>
/// Voice-over. Only one voice speaks at a time: a new line replaces the previous one. A coroutine can wait for the end with <c>yield return
/// Speech.Say(hello, name);</c> and always continues.
/// </summary>
public static class Speech
{
    public const string Pool = "VO_Pool";

    /// <summary>Timeout in seconds: after that much silence, waiting ends even if a line is still loading.</summary>
    public const float Timeout = 5;

    /// <summary>True while somebody speaks, and while a level is left: whoever waits for silence would speak into the next one.</summary>
    public static bool pIsSpeaking => ResourceManager.pIsTransition || Channels().Any();

    /// <summary>Speaks several lines one after another.</summary>
    public static Wait Say(params ReadOnlySpan<SoundClip?> lines)
    {
        SoundClip?[] spoken = Array.FindAll([.. lines], line => line != null);
        return End(spoken.Length == 0 ? null : SoundChannel.Play(spoken, Pool, 0, true, null));
    }

    public static Wait SayOneOf(SoundClip[] lines) => Say(OneOf(lines));

    /// <summary>Returns a random line, or null if there are none.</summary>
    public static SoundClip? OneOf(SoundClip[] lines) =>
        lines.Length == 0 ? null : lines[Chance.Range(0, lines.Length)];

    /// <summary>Waits until the channel's current clip has ended, was cut off, or can't be loaded.</summary>
    public static Wait End(SoundChannel? channel)
    {
        var latest = Clock.Game + Timeout;
        var use = channel.OrNull()?.pUse;
        return Wait.While(() =>
        {
            // The change of level has cut off the voice. What comes next in the old level isn't said any more.
            if (ResourceManager.pIsTransition)
                return true;
            if (
                channel == null
                || channel.pUse != use
                || channel.pLastEvent is SoundEventType.STOP or SoundEventType.END or SoundEventType.END_QUEUE
            )
                return false;
            if (channel.pLastEvent == SoundEventType.PAUSE || channel.pAudioSource!.IsPlaying)
                latest = Clock.Game + Timeout;
            return Clock.Game < latest;
        });
    }

    /// <summary>Turns on ducking: from then on, all other sounds are quieter while somebody speaks.</summary>
    public static void SoftenOthers() => SoundChannel.SetGlobalVolumeReduction(Pool, "VOChannel", .8f);

    /// <summary>True while one of these lines is being spoken or loaded.</summary>
    public static bool IsSaying(params SoundClip?[] lines) => Channels().Any(channel => lines.Contains(channel.pClip));

    /// <summary>Stops these lines, but no other speech.</summary>
    public static void Stop(params SoundClip?[] lines)
    {
        foreach (var channel in Channels().ToArray())
            if (lines.Contains(channel.pClip))
                channel.Stop();
    }

    /// <summary>Lets the voice end before it comes to one of these lines. The line that is being spoken isn't cut off.</summary>
    public static void EndBefore(params SoundClip?[] lines)
    {
        foreach (var channel in Channels())
            channel._ClipQueue = [.. channel._ClipQueue.TakeWhile(line => !lines.Contains(line))];
    }

    private static IEnumerable<SoundChannel> Channels() =>
        SoundChannel
            .pChannelPools.Find(pool => pool.pName == Pool)
            ?.pChannels.Where(channel => channel != null && channel.pInUse && channel.pIsPlaying)
        ?? [];
}
