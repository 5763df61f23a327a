namespace Zidaz;

/// <summary>
/// Plays a timeline on the objects below it, overriding their other animations. Synchronized to its sounds: if the
/// frame rate drops, frames are skipped instead of interrupting speech or music.
/// </summary>
public sealed class TimelinePlayer : Component
{
    /// <summary>Seconds by which image and sound may differ.</summary>
    private const float MaxDrift = .1f;

    private static readonly List<TimelinePlayer> Playing = [];

    private readonly List<SoundSource> mSounds = [];
    private readonly HashSet<int> mBegun = [];
    private float mTime;
    private bool mHasJumped;

    static TimelinePlayer() => Stage.Resetting += Playing.Clear;

    public Timeline? Timeline { get; set; }

    public bool PlayOnStart { get; set; }

    public bool IsPlaying { get; private set; }

    public float Speed { get; set; } = 1;

    /// <summary>Volume of all its sounds.</summary>
    public float Volume { get; set; } = 1;

    /// <summary>Duration in seconds.</summary>
    public float Duration => Timeline == null ? 0 : Timeline.Duration;

    /// <summary>Playback position in seconds. Jumps take effect in the same tick and skip calls; a jump to the end ends playback.</summary>
    [NotInScene]
    public float Time
    {
        get => mTime;
        set
        {
            mTime = Math.Clamp(value, 0, Duration);
            mHasJumped = true;
            Register();
        }
    }

    /// <summary>Raised once each time playback ends: at the end of the timeline, after a jump to it, or when it is stopped.</summary>
    public event Action<TimelinePlayer>? Stopped;

    /// <summary>Starts playback, or resumes it after a pause. At the end it restarts from the beginning.</summary>
    public void Play()
    {
        if (Timeline == null || !IsActive || IsPlaying)
            return;
        if (mTime >= Duration)
            mTime = 0;
        // At the very start this isn't a jump, so that entries at time 0 are played, too.
        mHasJumped |= mTime > 0;
        mBegun.Clear();
        IsPlaying = true;
        Register();
    }

    public void Pause()
    {
        IsPlaying = false;
        foreach (var sound in mSounds)
            sound.Pause();
    }

    public void Stop()
    {
        var wasPlaying = IsPlaying;
        Pause();
        mTime = 0;
        if (wasPlaying)
            ExceptionGuard.Raise(this, Stopped, this);
    }

    internal static void SampleAll()
    {
        for (var i = Playing.Count - 1; i >= 0; i--)
        {
            var player = Playing[i];
            if (player.IsActive && player.Timeline is { } timeline && timeline != null)
                player.Sample(timeline, Clock.Delta);
            if (!player.IsPlaying || !player.IsActive)
                Playing.Remove(player);
        }
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        if (PlayOnStart)
            Play();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        Stop();
    }

    private void Register()
    {
        if (!Playing.Contains(this))
            Playing.Insert(0, this);
    }

    private void Sample(Timeline timeline, float seconds)
    {
        var before = mTime;
        var hasJumped = mHasJumped;
        mHasJumped = false;
        if (IsPlaying)
            mTime = Math.Min(WithSound(timeline, before + seconds * Speed, before, hasJumped), Duration);
        foreach (var flag in timeline.Active)
            if (Find(flag.Of) is { } shown)
                shown.Active = mTime >= flag.From && mTime < flag.To;
        for (var i = 0; i < timeline.Clips.Count; i++)
            Pose(timeline.Clips, i);
        PlaySounds(timeline, hasJumped);
        // The first tick includes calls at time 0.
        if (IsPlaying)
            Call(timeline, before == 0 && !hasJumped ? -1 : before);
        if (mTime < Duration || !IsPlaying && !hasJumped)
            return;
        IsPlaying = false;
        ExceptionGuard.Raise(this, Stopped, this);
    }

    /// <summary>Poses an object with the clip that started last, cross-faded with the previous one.</summary>
    private void Pose(List<TimelineClip> clips, int index)
    {
        var clip = clips[index];
        if (clip.At > mTime || clip.Clip == null || Find(clip.Of) is not { } target)
            return;
        TimelineClip? before = null;
        foreach (var other in clips)
        {
            if (ReferenceEquals(other, clip) || other.Of != clip.Of || other.At > mTime || other.Clip == null)
                continue;
            if (other.At > clip.At)
                return;
            if (before is null || other.At > before.At)
                before = other;
        }
        var pose = (target.Get<ClipPlayer>() ?? target.Add<ClipPlayer>()).Pose;
        var weight = clip.Fade > 0 ? Math.Min((mTime - clip.At) / clip.Fade, 1) : 1;
        pose.Begin();
        if (weight < 1 && before is not null)
            pose.Apply(before.Clip!, PlaceIn(before));
        pose.Apply(clip.Clip, PlaceIn(clip), before is null ? 1 : weight);
        pose.End();
    }

    private float PlaceIn(TimelineClip clip)
    {
        var time = mTime - clip.At;
        return clip.Loops && clip.Length > 0 ? Maths.Repeat(time, clip.Length) : Math.Min(time, clip.Length);
    }

    /// <summary>Synchronizes the playback position to the sound: waits if the sound is behind, and skips ahead if it is in front.</summary>
    private float WithSound(Timeline timeline, float time, float before, bool hasJumped)
    {
        if (hasJumped)
            return time;
        foreach (var i in mBegun)
        {
            if (!mSounds[i].IsPlaying)
                continue;
            var heard = timeline.Sounds[i].At + mSounds[i].Time;
            return Math.Abs(heard - time) < MaxDrift ? time : Math.Max(heard, before);
        }
        return time;
    }

    private void PlaySounds(Timeline timeline, bool hasJumped)
    {
        while (mSounds.Count < timeline.Sounds.Count)
            mSounds.Add(Owner.Add<SoundSource>());
        if (hasJumped)
            mBegun.Clear();
        for (var i = 0; i < timeline.Sounds.Count; i++)
        {
            var sound = timeline.Sounds[i];
            var source = mSounds[i];
            var place = mTime - sound.At;
            if (!IsPlaying || place < 0 || place >= sound.Length)
            {
                // A sound that is about to end by itself may lag slightly behind.
                if (source.IsPlaying && (place < 0 || hasJumped))
                    source.Stop();
                if (place < 0)
                    mBegun.Remove(i);
                continue;
            }
            source.Volume = sound.Volume * Volume;
            source.Pitch = Speed;
            if (!mBegun.Add(i))
                continue;
            source.Clip = sound.Clip;
            if (!source.IsPlaying)
                source.Play();
            source.Time = place;
        }
    }

    private void Call(Timeline timeline, float after)
    {
        var until = mTime;
        foreach (var call in timeline.Calls)
        {
            if (call.At <= after || call.At > until || Find(call.Of) is not { } target)
                continue;
            if (call.With.Length == 0)
                target.Send(call.Do);
            else
                target.Send(call.Do, call.With);
        }
    }

    private SceneObject? Find(string path) => path.Length == 0 ? Owner : Owner.FindChild(path);
}
