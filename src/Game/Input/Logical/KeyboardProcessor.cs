/*
 * Drives an input from a key: while it is held, Update advances the value by the source's step
 * through GameInput, and otherwise returns false so that the next source gets its turn.
 */
namespace DEZidaz;

/// <summary>Input source: a key, by its code, its name or both.</summary>
public class KeyboardProcessor(InputInfo mInfo) : InputProcessor
{
    public bool Update(GameInput input)
    {
        if (!IsPressed())
            return false;
        input.SetValue(mInfo);
        return true;
    }

    /// <summary>
    /// An empty name skips the lookup by name and leaves the key code to decide.
    /// </summary>
    public bool IsPressed() =>
        mInfo._KeyName.Length > 0 && Inputs.IsButtonHeld(mInfo._KeyName) || Inputs.IsHeld(mInfo._KeyCode);

    public bool IsUp() =>
        mInfo._KeyName.Length > 0 && Inputs.IsButtonReleased(mInfo._KeyName) || Inputs.IsReleased(mInfo._KeyCode);

    public bool IsDown() =>
        mInfo._KeyName.Length > 0 && Inputs.IsButtonPressed(mInfo._KeyName) || Inputs.IsPressed(mInfo._KeyCode);
}
