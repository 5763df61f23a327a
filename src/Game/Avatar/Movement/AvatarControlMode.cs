namespace DEZidaz.Avatar;

/// <summary>What steers an avatar.</summary>
public enum AvatarControlMode
{
    KEYBOARD,

    /// <summary>It walks to where the finger taps.</summary>
    MOUSE,
    BOTH,
    NONE,
}
