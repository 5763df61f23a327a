namespace DEZidaz;

/// <summary>Sound effects. For voice-over, see <see cref="Speech"/>.</summary>
public static class Effects
{
    public const string Pool = "SFX_Pool";

    /// <summary>The sound for a right answer, the same in almost every game.</summary>
    public const string Right = "right";

    /// <summary>The sound for a wrong answer.</summary>
    public const string Wrong = "wrong";

    /// <summary>Plays a clip at once, if need be in place of an older one. Does nothing for null.</summary>
    public static SoundChannel? Play(SoundClip? clip) => clip == null ? null : SoundChannel.Play(clip, Pool, true);

    public static SoundChannel? PlayOneOf(IReadOnlyList<SoundClip> clips) =>
        clips.Count == 0 ? null : Play(clips[Chance.Range(0, clips.Count)]);
}
