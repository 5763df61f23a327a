namespace Zidaz;

/// <summary>What happens when an animation clip reaches its end.</summary>
public enum WrapMode
{
    /// <summary>Uses the wrap mode of the player.</summary>
    Default,
    Once,
    Loop,
    PingPong,

    /// <summary>Stays in its last pose and still counts as playing.</summary>
    Clamp,
}
