namespace DEZidaz;

/// <summary>A point within a clip that is told when playback passes it.</summary>
[SceneRecord]
public class SoundTrigger
{
    public string _Name = "";

    /// <summary>Seconds.</summary>
    public float _Time;
}
