namespace Zidaz;

/// <summary>A message to an object when its time has come; jumps pass over it.</summary>
[SceneRecord]
public sealed class TimelineCall
{
    public string Of { get; set; } = "";

    public string Do { get; set; } = "";

    /// <summary>Its argument, if it takes a text.</summary>
    public string With { get; set; } = "";

    public float At { get; set; }
}
