namespace DEZidaz;

/// <summary>Short sounds that go with what is seen. Voices are for <see cref="Speech"/>.</summary>
public static class Effects
{
    public const string Pool = "SFX_Pool";

    /// <summary>Heard at once, if need be in place of an older one; nothing without a clip.</summary>
    public static SoundChannel? Play(SoundClip? clip) => clip == null ? null : SoundChannel.Play(clip, Pool, true);

    public static SoundChannel? PlayOneOf(IReadOnlyList<SoundClip> clips) =>
        clips.Count == 0 ? null : Play(clips[Chance.Range(0, clips.Count)]);
}
