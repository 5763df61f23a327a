namespace DEZidaz.Avatar;

/// <summary>Input by which an avatar is steered.</summary>
public enum AvatarControlMode
{
    KEYBOARD,

    /// <summary>The avatar walks to where the finger taps.</summary>
    MOUSE,
    BOTH,
    NONE,
}
