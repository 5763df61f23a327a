/*
 * Bits that GameInput combines into masks of disabled sources; ALL sets the other seven flags.
 */
namespace DEZidaz;

/// <summary>Types of input sources.</summary>
[Flags]
public enum InputType
{
    NONE = 0,
    KEYBOARD = 1,
    MOUSE = 2,
    JOYSTICK = 4,
    TOUCH = 8,
    BUTTONS = 16,
    ACCELEROMETER = 32,
    COMBINATION = 64,
    ALL = 127,
}
