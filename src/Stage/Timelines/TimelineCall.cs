namespace Zidaz;

/// <summary>Sends a message to an object at a certain time. Skipped if playback jumps past it.</summary>
[SceneRecord]
public sealed class TimelineCall
{
    public string Of { get; set; } = "";

    public string Do { get; set; } = "";

    /// <summary>Text argument of the call, or empty for none.</summary>
    public string With { get; set; } = "";

    public float At { get; set; }
}
