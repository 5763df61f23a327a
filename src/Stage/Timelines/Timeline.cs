namespace Zidaz;

/// <summary>
/// A little play over some seconds: clips, sounds, calls and flags, each for an object that is named by its path below the
/// player. <c>&lt;Timeline&gt;&lt;Clips Of="Girl" Clip="Wave" At="1"/&gt;&lt;Active Of="Camera" To="4"/&gt;…&lt;/Timeline&gt;</c>
/// </summary>
public sealed class Timeline : SettingsAsset
{
    /// <summary>Seconds; without them, until the last entry is over.</summary>
    public float Length { get; set; }

    public List<TimelineClip> Clips { get; set; } = [];

    public List<TimelineSound> Sounds { get; set; } = [];

    public List<TimelineCall> Calls { get; set; } = [];

    /// <summary>Objects that are active only in some time.</summary>
    public List<TimelineFlag> Active { get; set; } = [];

    /// <summary>Seconds that it takes.</summary>
    public float Duration
    {
        get
        {
            if (Length > 0)
                return Length;
            var last = 0f;
            foreach (var clip in Clips)
                last = Math.Max(last, clip.At + clip.Length);
            foreach (var sound in Sounds)
                last = Math.Max(last, sound.At + sound.Length);
            foreach (var call in Calls)
                last = Math.Max(last, call.At);
            foreach (var flag in Active)
                last = Math.Max(last, float.IsFinite(flag.To) ? flag.To : flag.From);
            return last;
        }
    }
}
