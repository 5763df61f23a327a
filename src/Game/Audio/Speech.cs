namespace DEZidaz;

/// <summary>What is said to the child, one voice at a time. A routine waits for it: <c>yield return Speech.Say(hello, name);</c></summary>
public static class Speech
{
    public const string Pool = "VO_Pool";

    /// <summary>Seconds for a line that has to be fetched first.</summary>
    public const float Patience = 5;

    public static bool pIsSpeaking => SoundChannel.pChannelPools.Find(pool => pool.pName == Pool)?.pChannels.Exists(channel => channel.pInUse && channel.pIsPlaying) == true;

    /// <summary>Lines in a row. The wait always ends: with them, when another voice takes over, or when a line can't be had.</summary>
    public static Wait Say(params ReadOnlySpan<SoundClip?> lines)
    {
        SoundClip?[] spoken = Array.FindAll([.. lines], line => line != null);
        var channel = spoken.Length == 0 ? null : SoundChannel.Play(spoken, Pool, 0, true, null);
        return End(channel);
    }

    /// <summary>Until what the channel plays now has ended, was cut off, or can't be had.</summary>
    public static Wait End(SoundChannel? channel)
    {
        var (latest, use) = (Clock.Game + Patience, channel.OrNull()?.pUse);
        return Wait.While(() => channel != null && channel.pUse == use
            && (channel.pLastEvent is SoundEventType.PLAY or SoundEventType.PAUSE || channel.pIsPlaying && Clock.Game < latest));
    }

    public static Wait SayOneOf(SoundClip[] lines) => Say(lines.Length == 0 ? null : lines[Chance.Range(0, lines.Length)]);
}
