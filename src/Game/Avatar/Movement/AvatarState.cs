namespace DEZidaz.Avatar;

/// <summary>How an avatar moves.</summary>
public enum AvatarState
{
    NONE,
    IDLE,
    MOVING,
    FALLING,
    ATTACK,
    SWINGING,
    EDGEGRAB,
    ZIPLINE,
    SLIDING,
    SPRINGBOARD,
    DIVING,
    JUMPBACK,
    TAKEHIT,
    CANNON,
    SPIN,
    ONSPLINE,
    PAUSED,
    BUILDING,
    TASKREWARD,
}
