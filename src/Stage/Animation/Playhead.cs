namespace Zidaz;

/// <summary>One clip on its way: where it stands, how fast it runs, and what it passes.</summary>
internal sealed class Playhead(Clip clip)
{
    // The first sampling shows the first pose; time passes from the next one on.
    private bool mFresh = true;
    private bool mTimeSet;
    private float mTime;

    public Clip Clip => clip;

    public float Speed { get; set; } = 1;

    public bool IsPlaying { get; private set; }

    /// <summary>Grows past the length in a loop. Setting it moves the pose and fires no events.</summary>
    public float Time
    {
        get => mTime;
        set => (mTime, mTimeSet, mFresh) = (value, true, true);
    }

    /// <summary>A playing one stays where it is; a stopped one starts over, unless code has set its time since.</summary>
    public void Play()
    {
        if (IsPlaying) return;
        if (!mTimeSet) mTime = Speed < 0 ? clip.Length : 0;
        (IsPlaying, mFresh, mTimeSet) = (true, true, false);
    }

    public void Restart()
    {
        Stop();
        Play();
    }

    public void Stop() => (IsPlaying, mTimeSet) = (false, false);

    public void Rewind() => Time = 0;

    /// <summary>Passes time and collects the events on the way.</summary>
    public void Advance(float seconds, WrapMode wrap, List<ClipEvent> passed)
    {
        if (!IsPlaying) return;
        var from = mTime;
        var first = mFresh;
        mFresh = false;
        if (!first) mTime += seconds * Speed;
        if (clip.Length <= 0)
        {
            if (wrap is not (WrapMode.Loop or WrapMode.PingPong or WrapMode.Clamp)) IsPlaying = false;
            if (first) passed.AddRange(clip.Events);
            return;
        }
        if (wrap is WrapMode.Loop or WrapMode.PingPong)
        {
            Collect(from, mTime, first, int.MaxValue, wrap == WrapMode.PingPong, passed);
            return;
        }
        var ends = Speed > 0 && mTime >= clip.Length || Speed < 0 && mTime <= 0;
        mTime = Math.Clamp(mTime, 0, clip.Length);
        Collect(from, mTime, first, 0, false, passed);
        if (ends && wrap != WrapMode.Clamp) IsPlaying = false;
    }

    /// <summary>The place of the pose within the clip.</summary>
    public float PoseTime(WrapMode wrap) => clip.Length <= 0 ? 0 : wrap switch
    {
        WrapMode.Loop => Maths.Repeat(mTime, clip.Length),
        WrapMode.PingPong => Maths.PingPong(mTime, clip.Length),
        _ => Math.Clamp(mTime, 0, clip.Length),
    };

    // Each event once for every pass, also when a tick skips over it; both ends count.
    private void Collect(float from, float to, bool first, int lastPass, bool mirrored, List<ClipEvent> passed)
    {
        if (clip.Events.Count == 0) return;
        var length = clip.Length;
        var (low, high) = from <= to ? (from, to) : (to, from);
        for (var pass = Math.Min(lastPass, (int)MathF.Floor(low / length)); pass <= Math.Min(lastPass, (int)MathF.Floor(high / length)); pass++)
        {
            var turned = mirrored && (pass & 1) != 0;
            foreach (var e in clip.Events)
            {
                var at = pass * length + (turned ? length - e.Time : e.Time);
                var inside = from <= to ? at > from && at <= to : at < from && at >= to;
                if (inside || first && at == from) passed.Add(e);
            }
        }
    }
}
