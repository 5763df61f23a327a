namespace Zidaz;

/// <summary>Makes an object active from one time to another, and inactive otherwise.</summary>
[SceneRecord]
public sealed class TimelineFlag
{
    public string Of { get; set; } = "";

    public float From { get; set; }

    public float To { get; set; } = float.PositiveInfinity;
}
