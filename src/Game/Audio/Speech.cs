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

    /// <summary>Lines in a row. The wait ends with them, when another voice takes over, or when they can't be had.</summary>
    public static Wait Say(params ReadOnlySpan<SoundClip?> lines)
    {
        SoundClip?[] spoken = Array.FindAll([.. lines], line => line != null);
        var channel = spoken.Length == 0 ? null : SoundChannel.Play(spoken, Pool, 0, true, null);
        var latest = Clock.Game + Patience;
        return Wait.While(() =>
        {
            if (channel == null || !ReferenceEquals(channel.pClipQueue, spoken)) return false;
            if (channel.pLastEvent is SoundEventType.STOP or SoundEventType.END or SoundEventType.END_QUEUE) return false;
            if (channel.pLastEvent == SoundEventType.PAUSE || channel.pAudioSource!.IsPlaying) latest = Clock.Game + Patience;
            return Clock.Game < latest;
        });
    }

    public static Wait SayOneOf(SoundClip[] lines) => Say(lines.Length == 0 ? null : lines[Chance.Range(0, lines.Length)]);

    /// <summary>Whether one of these lines is heard or fetched now.</summary>
    public static bool IsSaying(params ReadOnlySpan<SoundClip?> lines) => Find(lines) != null;

    /// <summary>Cuts these lines off; whoever says something else speaks on.</summary>
    public static void Stop(params ReadOnlySpan<SoundClip?> lines)
    {
        if (Find(lines) is { } channel) channel.Stop();
    }

    private static SoundChannel? Find(ReadOnlySpan<SoundClip?> lines)
    {
        if (SoundChannel.pChannelPools.Find(pool => pool.pName == Pool) is not { } voices) return null;
        foreach (var channel in voices.pChannels)
            if (channel != null && channel.pInUse && channel.pClip != null && lines.Contains(channel.pClip)) return channel;
        return null;
    }
}
