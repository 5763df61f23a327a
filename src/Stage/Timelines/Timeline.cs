namespace Zidaz;

/// <summary>
/// Timeline for cutscenes: animation clips, sounds, calls and active flags at certain times, for objects given by their
/// path below the player. <c>&lt;Timeline&gt;&lt;Clips Of="Girl" Clip="Wave" At="1"/&gt;&lt;Active Of="Camera"
/// To="4"/&gt;…&lt;/Timeline&gt;</c>
/// </summary>
public sealed class Timeline : SettingsAsset
{
    /// <summary>Length in seconds. If 0, the timeline ends with its last entry.</summary>
    public float Length { get; set; }

    public List<TimelineClip> Clips { get; set; } = [];

    public List<TimelineSound> Sounds { get; set; } = [];

    public List<TimelineCall> Calls { get; set; } = [];

    /// <summary>Objects that are only active for part of the time.</summary>
    public List<TimelineFlag> Active { get; set; } = [];

    /// <summary>Actual duration in seconds.</summary>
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
