/*
 * Tells a tap from a drag on the launcher: a press records the pointer and the position, a drag
 * moves the launcher by the distance since then, and a click on the launch button opens the window
 * if no drag came before it.
 */
namespace DEZidaz;

/// <summary>Draggable button that opens the console window, for devices without a keyboard. Shown while the window is hidden.</summary>
public class UIConsoleLauncher : UI
{
    public UIWidget? _DragWidget;
    public UIWidget? _LaunchConsoleButton;
    public UIButton? _CloseButton;

    private Vector2 mPointerDragStartPos;
    private Vector3 mInitialWindowPos;
    private bool mIsMovingWindow;
    /// <summary>
    /// Cleared by the next press and not by the release, because OnClick still has to read it after
    /// the finger is lifted.
    /// </summary>
    private bool mDragStarted;

    protected override void OnPress(UIWidget widget, bool isPressed, PointerEvent eventData)
    {
        base.OnPress(widget, isPressed, eventData);
        if (widget == _CloseButton)
            return;
        if (isPressed)
            mDragStarted = false;
        mPointerDragStartPos = eventData.Position;
        mIsMovingWindow = isPressed;
        mInitialWindowPos = pLocalPosition;
    }

    protected override void OnDrag(UIWidget widget, PointerEvent eventData)
    {
        base.OnDrag(widget, eventData);
        if (!mIsMovingWindow)
            return;
        // Screen distance is divided by the scale: a drag of 100 at scale 2 moves the launcher by
        // 50.
        var moved =
            (eventData.Position - mPointerDragStartPos) / new Vector2(Transform.WorldScale.X, Transform.WorldScale.Y);
        pLocalPosition = mInitialWindowPos + new Vector3(moved, 0);
        mDragStarted = true;
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == _CloseButton)
            ZVConsole.pConsoleEnabled = false;
        else if (widget == _LaunchConsoleButton && !mDragStarted)
            ZVConsole.pConsoleWindowVisible = true;
    }
}
