namespace DEZidaz;

/// <summary>Audio stream that loads the clip behind a placeholder from its archive, and plays it on arrival.</summary>
public class BundleStream : AudioStream
{
    private readonly SoundChannel? mChannel;
    private readonly bool mIsAsked;
    private bool mLoadComplete;
    private bool mPaused;

    public BundleStream(SoundSource inSource, SoundChannel? inChannel)
        : base(inSource)
    {
        mChannel = inChannel;
        var name = inSource.Clip!.Name;
        var archive = DATA_ROOT + name.ToLowerInvariant();
        ResourceManager.LoadAssetFromBundle(
            archive,
            name,
            Loaded<SoundClip>.Then(clip => ResourceEventHandler($"{archive}/{name}", clip)),
            typeof(SoundClip)
        );
        mIsAsked = true;
    }

    /// <summary>True while the sound is playing or still loading.</summary>
    public override bool pPlaying => mSource != null && (!mLoadComplete || mSource.IsPlaying);

    public override bool pPaused
    {
        get => false;
        set
        {
            if (value && mLoadComplete)
                base.pPaused = true;
            else
                mPaused = value;
        }
    }

    // True if the channel has moved on to another stream. A load that fails at once ends before the channel has even stored this one.
    private bool pIsForgotten => mIsAsked && mChannel != null && !ReferenceEquals(mChannel.pAudioStream, this);

    private void ResourceEventHandler(string address, SoundClip? clip)
    {
        mLoadComplete = true;
        if (pIsForgotten)
            return;
        if (clip == null)
        {
            Log.Error("ERROR: AUDIO BUNDLE FAILED TO DOWNLOAD -- " + address);
            if (mChannel != null)
                mChannel.MissClip();
            return;
        }
        if (mSource == null || mSource.Clip == null || !SoundChannel.ClipCompare(mSource.Clip, clip))
            return;
        mSource.Clip = clip;
        if (mPaused)
            return;
        if (mSource.IsActive)
            mSource.Play();
        if (mChannel != null)
            mChannel.SendEvent(SoundEventType.PLAY, mChannel.pClip, mChannel.pEventTarget);
    }
}
