namespace DEZidaz;

/// <summary>Point in a clip that causes an event when playback passes it.</summary>
[SceneRecord]
public class SoundTrigger
{
    public string _Name = "";

    /// <summary>Position in the clip, in seconds.</summary>
    public float _Time;
}
