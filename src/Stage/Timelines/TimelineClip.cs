namespace Zidaz;

/// <summary>Moves an object; its last pose stays until another clip of the same object begins.</summary>
[SceneRecord]
public sealed class TimelineClip
{
    public string Of { get; set; } = "";

    public Clip? Clip { get; set; }

    public float At { get; set; }

    /// <summary>Seconds in which it takes over from the clip before.</summary>
    public float Fade { get; set; }

    public bool Loops { get; set; }

    internal float Length => Clip == null ? 0 : Clip.Length;
}
