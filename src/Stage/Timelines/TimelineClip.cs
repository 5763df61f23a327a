namespace Zidaz;

/// <summary>Plays an animation clip on an object. Its last pose is kept until the next clip of the same object starts.</summary>
[SceneRecord]
public sealed class TimelineClip
{
    public string Of { get; set; } = "";

    public Clip? Clip { get; set; }

    public float At { get; set; }

    /// <summary>Duration of the cross-fade from the previous clip, in seconds.</summary>
    public float Fade { get; set; }

    public bool Loops { get; set; }

    internal float Length => Clip == null ? 0 : Clip.Length;
}
