namespace Zidaz;

/// <summary>Plays a sound at a certain time.</summary>
[SceneRecord]
public sealed class TimelineSound
{
    public SoundClip? Clip { get; set; }

    public float At { get; set; }

    public float Volume { get; set; } = 1;

    internal float Length => Clip == null ? 0 : Clip.Length;
}
