namespace Zidaz;

public enum WrapMode
{
    /// <summary>As the player has it.</summary>
    Default,
    Once,
    Loop,
    PingPong,

    /// <summary>Stays in its last pose and still counts as playing.</summary>
    Clamp,
}
