namespace DEZidaz;

/// <summary>
/// What is said to the child, one voice at a time: the newest is heard. A routine waits for it,
/// <c>yield return Speech.Say(hello, name);</c>, and always goes on.
/// </summary>
public static class Speech
{
    public const string Pool = "VO_Pool";

    /// <summary>Seconds of silence after which nobody waits any longer, such as for a line that is fetched first.</summary>
    public const float Patience = 5;

    public static bool pIsSpeaking => Channels().Any();

    /// <summary>Lines in a row.</summary>
    public static Wait Say(params ReadOnlySpan<SoundClip?> lines)
    {
        SoundClip?[] spoken = Array.FindAll([.. lines], line => line != null);
        return End(spoken.Length == 0 ? null : SoundChannel.Play(spoken, Pool, 0, true, null));
    }

    public static Wait SayOneOf(SoundClip[] lines) => Say(OneOf(lines));

    /// <summary>By chance; null if there are none.</summary>
    public static SoundClip? OneOf(SoundClip[] lines) =>
        lines.Length == 0 ? null : lines[Chance.Range(0, lines.Length)];

    /// <summary>Waits until the channel's current clip has ended, was cut off, or can't be loaded.</summary>
    public static Wait End(SoundChannel? channel)
    {
        var latest = Clock.Game + Patience;
        var use = channel.OrNull()?.pUse;
        return Wait.While(() =>
        {
            if (
                channel == null
                || channel.pUse != use
                || channel.pLastEvent is SoundEventType.STOP or SoundEventType.END or SoundEventType.END_QUEUE
            )
                return false;
            if (channel.pLastEvent == SoundEventType.PAUSE || channel.pAudioSource!.IsPlaying)
                latest = Clock.Game + Patience;
            return Clock.Game < latest;
        });
    }

    /// <summary>From now on everything else is softer while somebody speaks.</summary>
    public static void SoftenOthers() => SoundChannel.SetGlobalVolumeReduction(Pool, "VOChannel", .8f);

    /// <summary>Whether one of these lines is heard or fetched now.</summary>
    public static bool IsSaying(params SoundClip?[] lines) => Channels().Any(channel => lines.Contains(channel.pClip));

    /// <summary>Cuts these lines off; whoever says something else speaks on.</summary>
    public static void Stop(params SoundClip?[] lines)
    {
        foreach (var channel in Channels().ToArray())
            if (lines.Contains(channel.pClip))
                channel.Stop();
    }

    private static IEnumerable<SoundChannel> Channels() =>
        SoundChannel
            .pChannelPools.Find(pool => pool.pName == Pool)
            ?.pChannels.Where(channel => channel != null && channel.pInUse && channel.pIsPlaying)
        ?? [];
}
