namespace Zidaz;

/// <summary>An object is active from one time until another, and not otherwise.</summary>
[SceneRecord]
public sealed class TimelineFlag
{
    public string Of { get; set; } = "";

    public float From { get; set; }

    public float To { get; set; } = float.PositiveInfinity;
}
