namespace DEZidaz;

/// <summary>Sound that plays a single clip with its own settings.</summary>
[SceneRecord]
public class Sound : ISound
{
    public SoundSettings _Settings = new();
    public SoundClip? _AudioClip;
    public SoundTriggerList _Triggers = new();

    public Sound() { }

    public Sound(SoundClip? inClip, SoundSettings inSettings, SoundTriggerList? inTriggers = null)
    {
        _AudioClip = inClip;
        _Settings = inSettings;
        _Triggers = inTriggers ?? new SoundTriggerList();
    }

    public Sound(SoundClip? inClip, SoundSettings inSettings, SoundTrigger[] inTriggers)
        : this(inClip, inSettings, new SoundTriggerList(inTriggers)) { }

    public SoundChannel? Play(bool inForce = false) => SoundChannel.Play(_AudioClip, _Settings, _Triggers, inForce);
}
