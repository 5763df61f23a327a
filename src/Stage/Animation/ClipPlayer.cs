namespace Zidaz;

/// <summary>Plays animation clips by name on this object and its descendants, one at a time.</summary>
public sealed class ClipPlayer : Component
{
    private readonly Dictionary<string, Playhead> mHeads = [];
    private Playhead? mCurrent;
    private float mFade;
    private float mFadeLength;
    private Pose? mPose;

    /// <summary>Clips set by the scene. Code can add others with <see cref="Add"/>.</summary>
    public List<Clip> Clips { get; set; } = [];

    public Clip? Default { get; set; }

    /// <summary>Plays the default clip whenever it is enabled.</summary>
    public bool PlayOnStart { get; set; }

    /// <summary>Wrap mode for clips that don't have one of their own.</summary>
    public WrapMode Wrap { get; set; }

    /// <summary>Name of the clip that is playing, or empty.</summary>
    public string Playing => mCurrent is { IsPlaying: true } ? mCurrent.Name : "";

    /// <summary>Shared with the state machine on the same object.</summary>
    internal Pose Pose => mPose ??= new Pose(Owner);

    internal bool OverridesStateMachine => mCurrent is { IsPlaying: true };

    protected override void OnCreate()
    {
        if (Default != null && !Clips.Contains(Default))
            Clips.Add(Default);
        foreach (var clip in Clips)
            if (clip != null)
                Pose.Register(clip);
    }

    protected override void OnEnable()
    {
        AnimationSystem.Add(this);
        if (PlayOnStart)
            Play();
    }

    protected override void OnDisable()
    {
        AnimationSystem.Remove(this);
        mCurrent?.Stop();
    }

    /// <summary>True if this clip is playing, or any clip if no name is given.</summary>
    public bool IsPlaying(string? name = null) =>
        mCurrent is { IsPlaying: true } && (name == null || mCurrent.Name == name);

    public void Add(Clip clip, string? name = null)
    {
        name ??= clip.Name;
        var old = FindHead(name);
        if (old != null && old.Clip == clip)
            return;
        if (old != null)
            Remove(name);
        mHeads[name] = new Playhead(clip, name);
        if (!Clips.Contains(clip))
            Clips.Add(clip);
        if (Created)
            Pose.Register(clip);
    }

    public void Remove(string name)
    {
        if (FindHead(name) is not { } head)
            return;
        mHeads.Remove(name);
        Clips.Remove(head.Clip);
        if (mCurrent == head)
            mCurrent = null;
    }

    public Clip? Find(string name) => FindHead(name)?.Clip;

    /// <summary>Plays a clip, or the default one without a name. A playing one continues. Returns false if there is no such clip.</summary>
    public bool Play(string? name = null) => CrossFade(name ?? Default?.Name ?? "", 0);

    /// <summary>Plays a clip and fades from the old pose to it. The new clip counts as the playing one immediately.</summary>
    public bool CrossFade(string name, float seconds = .3f)
    {
        if (!IsActive || FindHead(name) is not { } head)
            return false;
        if (head != mCurrent || !head.IsPlaying)
        {
            if (head != mCurrent)
                mCurrent?.Stop();
            mFade = 0;
            mFadeLength = seconds;
            if (seconds > 0)
                Pose.SaveForFade();
        }
        mCurrent = head;
        head.Play();
        return true;
    }

    /// <summary>Stops a clip, or any clip if no name is given. The pose stays as it is.</summary>
    public void Stop(string? name = null)
    {
        if (name == null || name == mCurrent?.Name)
            mCurrent?.Stop();
    }

    /// <summary>Resets a clip, or all clips if no name is given, to the beginning.</summary>
    public void Rewind(string? name = null)
    {
        if (name != null)
            SetTime(name, 0);
        else
            foreach (var head in mHeads.Values)
                head.Time = 0;
    }

    public float GetTime(string name) => FindHead(name)?.Time ?? 0;

    /// <summary>Sets the playback position of a clip. At speed 0 the pose changes with it; a stopped clip will start there.</summary>
    public void SetTime(string name, float seconds)
    {
        if (FindHead(name) is { } head)
            head.Time = seconds;
    }

    public float GetSpeed(string name) => FindHead(name)?.Speed ?? 1;

    public void SetSpeed(string name, float speed)
    {
        if (FindHead(name) is { } head)
            head.Speed = speed;
    }

    /// <summary>Applies the pose of a clip at a certain time immediately, without events. A playing clip overrides it again.</summary>
    public void Show(string name, float seconds)
    {
        if (FindHead(name) is not { } head)
            return;
        Pose.Begin();
        Pose.Apply(head.Clip, seconds);
        Pose.End();
    }

    /// <summary>Advances the playing clip, applies its pose and collects the events that it has passed.</summary>
    internal void Sample(float seconds, List<ClipEvent> passed)
    {
        if (mCurrent is not { IsPlaying: true } head)
            return;
        var wrap = head.Clip.Wrap != WrapMode.Default ? head.Clip.Wrap : Wrap;
        head.Advance(seconds, wrap, passed);
        Pose.Begin();
        Pose.Apply(head.Clip, head.PoseTime(wrap));
        mFade += seconds;
        // The final pose is applied without any fade, however short the clip.
        if (head.IsPlaying && mFade < mFadeLength)
            Pose.Fade(mFade / mFadeLength);
        Pose.End();
    }

    internal override void CopiedFrom(Component original)
    {
        if (((ClipPlayer)original).mPose is { } pose)
            Pose.CopyRestPose(pose);
    }

    /// <summary>Playheads for the scene's clips are created on first access, which may be before the player is created.</summary>
    private Playhead? FindHead(string name)
    {
        if (mHeads.TryGetValue(name, out var known))
            return known;
        foreach (var clip in Clips)
            if (clip != null && clip.Name == name)
                return mHeads[name] = new Playhead(clip, name);
        return null;
    }
}
