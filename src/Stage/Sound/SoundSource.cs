namespace Zidaz;

/// <summary>
/// Audio source: plays one clip. Each clip ends after its real length, even if it is muted or there is no audio device.
/// <see cref="IsPlaying"/> only becomes false by itself between ticks.
/// </summary>
public sealed class SoundSource : Component
{
    /// <summary>Minimum playback speed, because a clip at speed 0 would never end.</summary>
    internal const float LowestPitch = .01f;

    /// <summary>Factors for the current play of a clip that varies.</summary>
    private (float Speed, float Volume) mTake = (1, 1);
    private SoundVoice? mVoice;
    private bool mIsPaused;

    /// <summary>Playback position in seconds; negative during a silence before the sound.</summary>
    private double mTime;

    /// <summary>Real time at which playing started, so that the first tick doesn't count the time before.</summary>
    private double mBegan;

    /// <summary>The clip to play. Changing it stops the current one and resets the time.</summary>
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

    public float Volume
    {
        get;
        set
        {
            field = value;
            // At once, so that a sound doesn't start loudly if a voice lowers it in the same tick.
            if (mVoice != null)
                UpdateVoice(SoundMixer.IsHeard);
        }
    } = 1;

    public float Pitch { get; set; } = 1;

    public bool Loop { get; set; }

    public bool Mute { get; set; }

    /// <summary>Plays automatically each time the source is enabled. This is after all creation hooks, which can still switch it off.</summary>
    public bool PlayOnStart { get; set; }

    /// <summary>Playback position in seconds. Equals the length of the clip after it has ended.</summary>
    [NotInScene]
    public float Time
    {
        get => (float)Math.Max(mTime, 0);
        set
        {
            mTime = Clip == null ? 0 : Math.Clamp(value, 0, Clip.Length);
            if (IsPlaying)
                BeginVoice();
        }
    }

    public bool IsPlaying { get; private set; }

    /// <summary>Starts playing, or resumes after a pause. If it is already playing, it restarts from the beginning.</summary>
    public void Play() => PlayFrom(0);

    /// <summary>Like <see cref="Play"/>, but starts at a position in seconds. A negative one is a silence before the sound.</summary>
    public void PlayFrom(float seconds)
    {
        if (Clip == null || !IsActive)
            return;
        if (!mIsPaused)
            mTime = Math.Min(seconds, Clip.Length);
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

    /// <summary>Advances the playback position. Returns false when the source has stopped.</summary>
    internal bool Advance(double passed, bool isHeard)
    {
        if (!IsPlaying)
            return false;
        if (Clip == null)
        {
            Stop();
            return false;
        }
        var isResting = mTime < 0;
        mTime += Math.Clamp(Clock.Real - mBegan, 0, passed) * Math.Max(Pitch, LowestPitch);
        if (mTime < 0)
            return true;
        // Nothing of the sound is skipped after a silence.
        if (isResting)
            mTime = 0;
        // An audio device may have become available since the sound started.
        if (mVoice is not { IsStopped: false })
            mVoice = SoundMixer.Begin(Clip, mTime);
        UpdateVoice(isHeard);
        if (mTime < Clip.Length)
            return true;
        if (Loop && Clip.Length > 0)
        {
            mTime %= Clip.Length;
            return true;
        }
        IsPlaying = false;
        mTime = Clip.Length;
        // The device lags slightly behind, so the voice is allowed to finish.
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
        mTake = Clip!.NextTake();
        EndVoice();
        mBegan = Clock.Real;
        mVoice = mTime < 0 ? null : SoundMixer.Begin(Clip!, mTime);
        if (mVoice != null)
            UpdateVoice(SoundMixer.IsHeard);
    }

    private void UpdateVoice(bool isHeard)
    {
        if (mVoice == null)
            return;
        mVoice.Volume = Mute || !isHeard ? 0 : Volume * mTake.Volume;
        mVoice.Pitch = Pitch * mTake.Speed;
        mVoice.Loops = Loop;
    }

    private void EndVoice()
    {
        if (mVoice != null)
            mVoice.IsStopped = true;
        mVoice = null;
    }
}
