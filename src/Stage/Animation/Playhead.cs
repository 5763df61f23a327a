namespace Zidaz;

/// <summary>Playback state of an animation clip: position and speed. Also finds the events that are passed.</summary>
internal sealed class Playhead(Clip clip, string name)
{
    // True if the next sampling shows the current position, before time advances.
    private bool mFresh;

    // True until the first sampling after the start, which includes events at the starting position.
    private bool mStarts;
    private bool mTimeSet;
    private float mTime;

    public Clip Clip => clip;

    /// <summary>Name under which the clip was added to its player.</summary>
    public string Name => name;

    public float Speed { get; set; } = 1;

    public bool IsPlaying { get; private set; }

    /// <summary>Playback position in seconds. Exceeds the length in a loop. Setting it changes the pose without raising events.</summary>
    public float Time
    {
        get => mTime;
        set
        {
            mTime = value;
            mTimeSet = !IsPlaying;
            mFresh = true;
            mStarts = false;
        }
    }

    /// <summary>Starts playback. A playing clip continues; a stopped one restarts, unless its time has been set in the meantime.</summary>
    public void Play()
    {
        if (IsPlaying)
            return;
        if (!mTimeSet)
            mTime = Speed < 0 ? clip.Length : 0;
        IsPlaying = true;
        mFresh = true;
        mStarts = true;
        mTimeSet = false;
    }

    public void Stop()
    {
        IsPlaying = false;
        mTimeSet = false;
    }

    /// <summary>Advances the playback position and collects the events that were passed.</summary>
    public void Advance(float seconds, WrapMode wrap, List<ClipEvent> passed)
    {
        if (!IsPlaying)
            return;
        var from = mTime;
        var starts = mStarts;
        if (!mFresh)
            mTime += seconds * Speed;
        mFresh = mStarts = false;
        if (clip.Length <= 0)
        {
            if (wrap is not (WrapMode.Loop or WrapMode.PingPong or WrapMode.Clamp))
                IsPlaying = false;
            if (starts)
                passed.AddRange(clip.Events);
            return;
        }
        if (wrap is not (WrapMode.Loop or WrapMode.PingPong))
        {
            if (wrap != WrapMode.Clamp && (Speed > 0 && mTime >= clip.Length || Speed < 0 && mTime <= 0))
                IsPlaying = false;
            mTime = Math.Clamp(mTime, 0, clip.Length);
        }
        Collect(from, starts, wrap, passed);
    }

    /// <summary>Returns the position within the clip, according to the wrap mode.</summary>
    public float PoseTime(WrapMode wrap) =>
        clip.Length <= 0
            ? 0
            : wrap switch
            {
                WrapMode.Loop => Maths.Repeat(mTime, clip.Length),
                WrapMode.PingPong => Maths.PingPong(mTime, clip.Length),
                _ => Math.Clamp(mTime, 0, clip.Length),
            };

    // Collects each event once per pass in the order of playback, even if a tick skips several passes. Both ends are included.
    private void Collect(float from, bool starts, WrapMode wrap, List<ClipEvent> passed)
    {
        if (clip.Events.Count == 0 || from == mTime && !starts)
            return;
        var way = from < mTime || from == mTime && Speed >= 0 ? 1 : -1;
        var pass = 0;
        var last = 0;
        if (wrap is WrapMode.Loop or WrapMode.PingPong)
        {
            // Checks one extra pass at each end, because rounding errors may put the time on either side of a boundary.
            pass = PassAt(from, way);
            last = PassAt(mTime, way) + way;
            if (!starts)
                pass -= way;
        }
        for (; pass * way <= last * way; pass += way, starts = false)
        {
            var begin = passed.Count;
            foreach (var e in clip.Events)
            {
                var at = PlaceOf(e, pass, wrap);
                // At the turning point of a ping-pong, two passes share the same time.
                var isInside =
                    (at - from) * way > 0
                    && (at - mTime) * way <= 0
                    && (wrap != WrapMode.PingPong || at != pass * (double)clip.Length);
                if (!isInside && !(starts && at == from))
                    continue;
                var index = passed.Count;
                while (index > begin && (PlaceOf(passed[index - 1], pass, wrap) - at) * way > 0)
                    index--;
                passed.Insert(index, e);
            }
        }
    }

    /// <summary>Exactly on a boundary, this is the pass that lies ahead.</summary>
    private int PassAt(float time, int way) =>
        (int)(way > 0 ? Math.Floor(time / (double)clip.Length) : Math.Ceiling(time / (double)clip.Length) - 1);

    private double PlaceOf(ClipEvent e, int pass, WrapMode wrap)
    {
        var within = Math.Clamp(e.Time, 0, clip.Length);
        return pass * (double)clip.Length
            + (wrap == WrapMode.PingPong && (pass & 1) != 0 ? clip.Length - (double)within : within);
    }
}
