namespace DEZidaz;

/// <summary>Voice-over that introduces a screen when it opens, since most players can't read yet.</summary>
public class ScreenVoice : Component
{
    public SoundClip? _Clip;

    protected override void Start() => Speech.Say(_Clip);

    protected override void OnDisable() => Speech.Stop(_Clip);
}
