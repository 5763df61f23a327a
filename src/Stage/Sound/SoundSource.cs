namespace Zidaz;

/// <summary>
/// Plays one clip. Every clip that starts also ends, in real length, also when muted or without a device. "Playing" turns
/// false by itself only between two ticks.
/// </summary>
public sealed class SoundSource : Component
{
    /// <summary>Slower than this, a clip would never end.</summary>
    internal const float LowestPitch = .01f;

    private SoundVoice? mVoice;
    private bool mIsPaused;
    private double mTime;

    /// <summary>By the real clock: what had passed of that tick before, wasn't played.</summary>
    private double mBegan;

    /// <summary>Another clip stops the old one and sets the time to 0.</summary>
    public SoundClip? Clip
    {
        get;
        set
        {
            if (ReferenceEquals(field, value))
                return;
            Stop();
            field = value;
        }
    }

    public float Volume { get; set; } = 1;

    public float Pitch { get; set; } = 1;

    public bool Loop { get; set; }

    public bool Mute { get; set; }

    /// <summary>Starts whenever the source is enabled. That comes after all creation hooks, which may still clear it.</summary>
    public bool PlayOnStart { get; set; }

    /// <summary>Seconds; stays at the clip's length after a natural end.</summary>
    [NotInScene]
    public float Time
    {
        get => (float)mTime;
        set
        {
            mTime = Clip == null ? 0 : Math.Clamp(value, 0, Clip.Length);
            if (IsPlaying)
                BeginVoice();
        }
    }

    public bool IsPlaying { get; private set; }

    /// <summary>Goes on after a pause, else starts from the beginning, also when already playing.</summary>
    public void Play()
    {
        if (Clip == null || !IsActive)
            return;
        if (!mIsPaused)
            mTime = 0;
        mIsPaused = false;
        IsPlaying = true;
        BeginVoice();
        SoundMixer.Add(this);
    }

    public void Pause()
    {
        if (!IsPlaying)
            return;
        mIsPaused = true;
        IsPlaying = false;
        EndVoice();
    }

    public void Stop()
    {
        mIsPaused = false;
        IsPlaying = false;
        mTime = 0;
        EndVoice();
    }

    /// <summary>False when it no longer plays.</summary>
    internal bool Advance(double passed, bool isHeard)
    {
        if (!IsPlaying)
            return false;
        if (Clip == null)
        {
            Stop();
            return false;
        }
        mTime += Math.Clamp(Clock.Real - mBegan, 0, passed) * Math.Max(Pitch, LowestPitch);
        // Without a device until now.
        if (mVoice is not { IsStopped: false })
            mVoice = SoundMixer.Begin(Clip, mTime);
        Tune(isHeard);
        if (mTime < Clip.Length)
            return true;
        if (Loop && Clip.Length > 0)
        {
            mTime %= Clip.Length;
            return true;
        }
        IsPlaying = false;
        mTime = Clip.Length;
        // The device is a little late: let it play the rest.
        mVoice = null;
        return false;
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

    private void BeginVoice()
    {
        EndVoice();
        mBegan = Clock.Real;
        mVoice = SoundMixer.Begin(Clip!, mTime);
        if (mVoice != null)
            Tune(SoundMixer.IsHeard);
    }

    private void Tune(bool isHeard)
    {
        if (mVoice == null)
            return;
        mVoice.Volume = Mute || !isHeard ? 0 : Volume;
        mVoice.Pitch = Pitch;
        mVoice.Loops = Loop;
    }

    private void EndVoice()
    {
        if (mVoice != null)
            mVoice.IsStopped = true;
        mVoice = null;
    }
}
