namespace DEZidaz;

/// <summary>Says what a screen is for, since most of those who open it can't read.</summary>
public class ScreenVoice : Component
{
    public SoundClip? _Clip;

    protected override void Start() => Speech.Say(_Clip);

    protected override void OnDisable() => Speech.Stop(_Clip);
}
