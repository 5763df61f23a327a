/*
 * Tells ZVInput which on-screen joystick's deflection a JoystickProcessor wants.
 */
namespace DEZidaz;

public enum JoystickPosition
{
    NONE,
    FREE,
    TOP_LEFT,
    TOP_RIGHT,
    BOTTOM_LEFT,
    BOTTOM_RIGHT,
}
