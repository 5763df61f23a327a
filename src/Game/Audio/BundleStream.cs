namespace DEZidaz;

/// <summary>Fetches the clip that a placeholder stands for out of its archive and plays it when it arrives.</summary>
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

    /// <summary>A loading sound counts as playing.</summary>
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

    // What can't be had may be known before the channel has this stream.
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
