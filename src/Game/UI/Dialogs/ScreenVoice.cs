namespace DEZidaz;

/// <summary>Says what a screen is for, since most of those who open it can't read.</summary>
public class ScreenVoice : Component
{
    public SoundClip? _Clip;

    private SoundChannel? mChannel;

    protected override void Start()
    {
        if (_Clip != null) mChannel = SoundChannel.Play(_Clip, "VO_Pool", true);
    }

    protected override void OnDisable()
    {
        // Somebody else may be speaking there by now.
        if (mChannel != null && SoundChannel.ClipCompare(mChannel.pClip, _Clip)) mChannel.Stop();
    }
}
