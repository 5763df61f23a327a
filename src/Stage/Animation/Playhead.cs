namespace Zidaz;

/// <summary>One clip on its way: where it stands, how fast it runs, and what it passes.</summary>
internal sealed class Playhead(Clip clip, string name)
{
    // The next sampling shows the pose as it stands; time passes from the one after it.
    private bool mFresh;

    // The next sampling is the first since the start and tells what lies there, too.
    private bool mStarts;
    private bool mTimeSet;
    private float mTime;

    public Clip Clip => clip;

    /// <summary>What its player calls the clip.</summary>
    public string Name => name;

    public float Speed { get; set; } = 1;

    public bool IsPlaying { get; private set; }

    /// <summary>Grows past the length in a loop. Setting it moves the pose and fires no events.</summary>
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

    /// <summary>A playing one stays where it is; a stopped one starts over, unless code has set its time since.</summary>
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

    /// <summary>Passes time and collects the events on the way.</summary>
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

    /// <summary>The place of the pose within the clip.</summary>
    public float PoseTime(WrapMode wrap) =>
        clip.Length <= 0
            ? 0
            : wrap switch
            {
                WrapMode.Loop => Maths.Repeat(mTime, clip.Length),
                WrapMode.PingPong => Maths.PingPong(mTime, clip.Length),
                _ => Math.Clamp(mTime, 0, clip.Length),
            };

    // Each event once for every pass, in the order of the way, also when a tick skips over it; both ends count.
    private void Collect(float from, bool starts, WrapMode wrap, List<ClipEvent> passed)
    {
        if (clip.Events.Count == 0 || from == mTime && !starts)
            return;
        var way = from < mTime || from == mTime && Speed >= 0 ? 1 : -1;
        var pass = 0;
        var last = 0;
        if (wrap is WrapMode.Loop or WrapMode.PingPong)
        {
            // One more than needed at the end: rounded sums may lie on either side of the border between two passes.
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
                // Where a ping-pong turns, two passes share one place.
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

    /// <summary>At a border the one that lies ahead.</summary>
    private int PassAt(float time, int way) =>
        (int)(way > 0 ? Math.Floor(time / (double)clip.Length) : Math.Ceiling(time / (double)clip.Length) - 1);

    private double PlaceOf(ClipEvent e, int pass, WrapMode wrap)
    {
        var within = Math.Clamp(e.Time, 0, clip.Length);
        return pass * (double)clip.Length
            + (wrap == WrapMode.PingPong && (pass & 1) != 0 ? clip.Length - (double)within : within);
    }
}
