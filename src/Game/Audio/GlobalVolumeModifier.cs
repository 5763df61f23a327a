namespace DEZidaz;

/// <summary>Overrides the global volume while it is enabled.</summary>
public class GlobalVolumeModifier : Component
{
    public float _GlobalVolume = 1;

    /// <summary>True if ducking is off for that time, so that speech no longer lowers the volume of other sounds.</summary>
    public bool _IgnoreGlobalReductionChannel = true;

    private float mPreviousGlobalVolume;
    private (string Pool, string Channel, float Reduction) mPrevious;

    protected override void OnEnable()
    {
        mPrevious = (
            SoundChannel.pGlobalReductionPool,
            SoundChannel.pGlobalReductionChannel,
            SoundChannel.pGlobalVolumeReduction
        );
        if (_IgnoreGlobalReductionChannel)
            SoundChannel.ClearGlobalVolumeReduction();
        mPreviousGlobalVolume = SoundChannel.pGlobalVolume;
        SoundChannel.pGlobalVolume = _GlobalVolume;
    }

    protected override void OnDisable()
    {
        SoundChannel.pGlobalVolume = mPreviousGlobalVolume;
        if (_IgnoreGlobalReductionChannel && mPrevious.Pool.Length > 0 && mPrevious.Channel.Length > 0)
            SoundChannel.SetGlobalVolumeReduction(mPrevious.Pool, mPrevious.Channel, mPrevious.Reduction);
    }
}
