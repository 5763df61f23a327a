namespace DEZidaz;

/// <summary>Audio stream that plays through a sound source.</summary>
public class AudioStream(SoundSource? inSource) : ISoundStream
{
    /// <summary>Folder of the archives with streamed sounds.</summary>
    public const string DATA_ROOT = "RS_SOUND/";

    protected readonly SoundSource? mSource = inSource;

    public virtual bool pPlaying => mSource != null && mSource.IsPlaying;

    public virtual bool pPaused
    {
        get => false;
        set
        {
            if (value && mSource != null)
                mSource.Pause();
        }
    }

    public bool pActive => false;

    public uint pPosition => mSource == null ? 0 : (uint)MathF.Round(mSource.Time * 1000);

    public uint pLength => mSource == null || mSource.Clip == null ? 0 : (uint)MathF.Round(mSource.Clip.Length * 1000);

    public float pVolume
    {
        get => mSource == null ? 0 : mSource.Volume;
        set
        {
            if (mSource != null)
                mSource.Volume = value;
        }
    }

    public bool pLoop
    {
        get => mSource != null && mSource.Loop;
        set
        {
            if (mSource != null)
                mSource.Loop = value;
        }
    }

    public void Stop()
    {
        if (mSource != null)
            mSource.Stop();
    }
}
