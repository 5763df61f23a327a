namespace Zidaz;

/// <summary>Plays named clips on the object and what lies below it, one at a time.</summary>
public sealed class ClipPlayer : Component
{
    private readonly Dictionary<string, Playhead> mHeads = [];
    private Playhead? mCurrent;
    private float mFade;
    private float mFadeLength;
    private Pose? mPose;

    /// <summary>Clips that the scene states; code adds more with <see cref="Add"/>.</summary>
    public List<Clip> Clips { get; set; } = [];

    public Clip? Default { get; set; }

    /// <summary>Plays the default clip whenever it is enabled.</summary>
    public bool PlayOnStart { get; set; }

    /// <summary>For clips without a wrap mode of their own.</summary>
    public WrapMode Wrap { get; set; }

    /// <summary>The playing clip's name; empty when none plays.</summary>
    public string Playing => mCurrent is { IsPlaying: true } ? mCurrent.Name : "";

    /// <summary>Shared with the state machine on the same object.</summary>
    internal Pose Pose => mPose ??= new Pose(Owner);

    internal bool Covers => mCurrent is { IsPlaying: true };

    protected override void OnCreate()
    {
        if (Default != null && !Clips.Contains(Default))
            Clips.Add(Default);
        foreach (var clip in Clips)
            if (clip != null)
                Pose.Learn(clip);
    }

    protected override void OnEnable()
    {
        Animators.Add(this);
        if (PlayOnStart)
            Play();
    }

    protected override void OnDisable()
    {
        Animators.Remove(this);
        mCurrent?.Stop();
    }

    /// <summary>Any clip without a name.</summary>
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
            Pose.Learn(clip);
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

    /// <summary>The default clip without a name; false if there is no such clip. A playing one goes on where it stands.</summary>
    public bool Play(string? name = null) => CrossFade(name ?? Default?.Name ?? "", 0);

    /// <summary>The new clip is the playing one at once; the old pose only fades out of the picture.</summary>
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
                Pose.Hold();
        }
        mCurrent = head;
        head.Play();
        return true;
    }

    /// <summary>Any clip without a name; the pose stays.</summary>
    public void Stop(string? name = null)
    {
        if (name == null || name == mCurrent?.Name)
            mCurrent?.Stop();
    }

    /// <summary>Back to the beginning.</summary>
    public void Rewind(string? name = null)
    {
        if (name != null)
            SetTime(name, 0);
        else
            foreach (var head in mHeads.Values)
                head.Time = 0;
    }

    public float GetTime(string name) => FindHead(name)?.Time ?? 0;

    /// <summary>Moves a clip to a time. One that plays with speed 0 changes its pose at once; a stopped one begins there later.</summary>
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

    /// <summary>Poses the object as the clip has it at a time, at once and without events. What plays goes on over it.</summary>
    public void Show(string name, float seconds)
    {
        if (FindHead(name) is not { } head)
            return;
        Pose.Begin();
        Pose.Apply(head.Clip, seconds);
        Pose.End();
    }

    /// <summary>Passes time, poses the object and tells the events.</summary>
    internal void Sample(float seconds, List<ClipEvent> passed)
    {
        if (mCurrent is not { IsPlaying: true } head)
            return;
        var wrap = head.Clip.Wrap != WrapMode.Default ? head.Clip.Wrap : Wrap;
        head.Advance(seconds, wrap, passed);
        Pose.Begin();
        Pose.Apply(head.Clip, head.PoseTime(wrap));
        mFade += seconds;
        // The last pose stands whole, however short the clip.
        if (head.IsPlaying && mFade < mFadeLength)
            Pose.Fade(mFade / mFadeLength);
        Pose.End();
    }

    internal override void CopiedFrom(Component original)
    {
        if (((ClipPlayer)original).mPose is { } pose)
            Pose.TakeRest(pose);
    }

    /// <summary>Clips of the scene get theirs when they are first asked for, which may be before the player is created.</summary>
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
