/*
 * Names the avatar's movement states with implicit numbers from NONE = 0, so inserting one
 * renumbers those after it.
 */
namespace DEZidaz.Avatar;

/// <summary>Movement state of an avatar.</summary>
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
