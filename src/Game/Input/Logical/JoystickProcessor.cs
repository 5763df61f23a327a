/*
 * Feeds an on-screen joystick into an input. Update maps the deflection to the source's range
 * through GameInput, while the button queries test the raw deflection along the source's axis.
 */
namespace DEZidaz;

/// <summary>Input source: an on-screen joystick.</summary>
public class JoystickProcessor(InputInfo mInfo) : InputProcessor
{
    private Vector2 Value => ZVInput.GetJoystickVal(mInfo._Joystick);

    public bool Update(GameInput input)
    {
        input.SetValueFromAxis(new Vector3(Value, 0), mInfo);
        return input._Value != 0;
    }

    /// <summary>
    /// With a range from 0 to 10, Update maps a centred stick to 5, yet here it doesn't count as
    /// pressed.
    /// </summary>
    public bool IsPressed() =>
        mInfo._Axis switch
        {
            Axis.HORIZONTAL => Value.X != 0,
            Axis.HORIZONTAL_NEGATIVE => Value.X < 0,
            Axis.HORIZONTAL_POSITIVE => Value.X > 0,
            Axis.VERTICAL => Value.Y != 0,
            Axis.VERTICAL_NEGATIVE => Value.Y < 0,
            Axis.VERTICAL_POSITIVE => Value.Y > 0,
            _ => false,
        };

    public bool IsUp() => IsPressed();

    public bool IsDown() => IsPressed();
}
