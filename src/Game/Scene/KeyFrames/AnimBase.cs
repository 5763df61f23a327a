namespace ZVQMiniGames.TraceMode;

/// <summary>
/// Base class of key-frame animations, each of which drives one property of its object. The keys are in the order of their times, and the
/// component is enabled only while it plays.
/// </summary>
public abstract class AnimBase : Component
{
    public Mode _Mode = Mode.FORWARD_INFINITE;

    /// <summary>Playback speed; its sign is the current direction of PINGPONG.</summary>
    public float _timeMultiplier = 1;
    public bool _PlayOnAwake;
    public bool _DestroyOnDone;

    /// <summary>Receives the message "OnAnimDone" at the end.</summary>
    public SceneObject? _MessageObject;

    /// <summary>Length in seconds: the latest time of all keys, including those of earlier runs.</summary>
    protected float mLength;
    protected double mTime;
    protected bool _lengthCalculated;
    protected bool mDone;
    protected float mFirstKeyTime;
    protected Transform mTransform = null!;

    private bool Reverses => _Mode is Mode.REVERSE_ONESHOT or Mode.REVERSE_INFINITE;

    protected override void OnCreate()
    {
        mTransform = Transform;
        if (_PlayOnAwake)
            Play();
        else
            Enabled = false;
    }

    public virtual void Play()
    {
        if (mTransform == null)
            mTransform = Transform;
        if (KeyTimes().Any())
            mFirstKeyTime = KeyTimes().First();
        Enabled = true;
        mTime = 0;
        mDone = false;
        CalculateLength();
    }

    public virtual void CalculateLength()
    {
        mLength = KeyTimes().Append(mLength).Max();
        mTime = Reverses ? mLength : 0;
        _lengthCalculated = true;
    }

    public void Stop()
    {
        if (_MessageObject != null)
            _MessageObject.Send("OnAnimDone");
        Enabled = false;
        mDone = true;
        if (_DestroyOnDone)
            DestroyNow(Owner);
    }

    public bool IsPlaying() => Enabled && !mDone;

    protected abstract IEnumerable<float> KeyTimes();

    /// <summary>Applies the animated value at the current time to the property.</summary>
    protected abstract void Apply();

    protected override void Update()
    {
        if (mDone)
            return;
        if (!_lengthCalculated)
            CalculateLength();
        if (_Mode != Mode.STOP)
            Advance(Clock.Delta * _timeMultiplier);
        if (this != null)
            Apply();
    }

    /// <summary>Finds the keys before and after the current time, and the fraction of the way between them.</summary>
    protected (int From, int To, float Way) Locate(float[] times)
    {
        var time = (float)mTime;
        if (time <= times[0])
            return (0, 0, 0);
        if (time >= times[^1])
            return (times.Length - 1, times.Length - 1, 0);
        var next = Array.FindIndex(times, 1, key => time < key);
        return (next - 1, next, (time - times[next - 1]) / (times[next] - times[next - 1]));
    }

    private void Advance(double step)
    {
        mTime += Reverses ? -step : step;
        if (_Mode == Mode.PINGPONG)
        {
            if (_timeMultiplier > 0 && mTime >= mLength)
                _timeMultiplier = -1;
            else if (_timeMultiplier < 0 && mTime <= mFirstKeyTime)
                _timeMultiplier = 1;
        }
        else if (Reverses ? mTime <= 0 : mTime >= mLength)
        {
            if (_Mode != Mode.FORWARD_ONESHOT)
                mTime = Reverses ? mLength : 0;
            if (_Mode is Mode.FORWARD_ONESHOT or Mode.REVERSE_ONESHOT)
                Stop();
        }
    }
}
