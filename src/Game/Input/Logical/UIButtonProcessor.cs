/*
 * Turns presses of an on-screen button into a value on a GameInput. Update first tries to bind the
 * screen, then applies mInfo to the input while the button is held. Until a screen is bound, the
 * three queries return false.
 */
namespace DEZidaz;

/// <summary>Input source: an on-screen button. Its screen may be opened after the input was registered.</summary>
public class UIButtonProcessor(InputInfo mInfo) : InputProcessor
{
    public bool Update(GameInput input)
    {
        FindScreen();
        if (!IsPressed())
            return false;
        input.SetValue(mInfo);
        return true;
    }

    public bool IsPressed() => mInfo._UIButtons != null && mInfo._UIButtons.IsWidgetPressed(mInfo._ButtonName);

    public bool IsUp() => mInfo._UIButtons != null && mInfo._UIButtons.IsWidgetClicked(mInfo._ButtonName);

    public bool IsDown() => mInfo._UIButtons != null && mInfo._UIButtons.IsWidgetDown(mInfo._ButtonName);

    private void FindScreen()
    {
        if (
            mInfo._UIButtons != null
            || mInfo._UIButtonString.Length == 0
            || Stage.Find(mInfo._UIButtonString) is not { } found
        )
            return;
        mInfo._UIButtons = found.Get<UIButtons>();
        // UIButtons ignores presses of widgets that were not added, so the name is registered as
        // soon as the screen is bound.
        if (mInfo._UIButtons != null)
            mInfo._UIButtons.AddButtonForCheck(mInfo._ButtonName);
        else
            ZVDebug.LogError(" @@ UIButtons not defined for: " + mInfo._UIButtonString);
    }
}
