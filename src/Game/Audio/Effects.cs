namespace DEZidaz;

/// <summary>Sound effects. For voice-over, see <see cref="Speech"/>.</summary>
public static class Effects
{
    public const string Pool = "SFX_Pool";

    /// <summary>Plays a clip at once, if need be in place of an older one. Does nothing for null.</summary>
    public static SoundChannel? Play(SoundClip? clip) => clip == null ? null : SoundChannel.Play(clip, Pool, true);

    public static SoundChannel? PlayOneOf(IReadOnlyList<SoundClip> clips) =>
        clips.Count == 0 ? null : Play(clips[Chance.Range(0, clips.Count)]);
}
