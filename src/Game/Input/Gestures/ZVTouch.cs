namespace DEZidaz;

/// <summary>State of a finger or of the mouse in the current tick. Positions are measured from the lower left.</summary>
public struct ZVTouch
{
    private const int MouseFinger = 2;

    public int fingerID;
    public Vector2 position;
    public Vector2 deltaPosition;
    public float deltaTime;
    public int tapCount;
    public TouchPhase phase;

    public static ZVTouch FromTouch(Touch touch) =>
        new()
        {
            fingerID = touch.Number,
            position = touch.Position,
            deltaPosition = touch.Delta,
            deltaTime = touch.Seconds,
            tapCount = touch.TapCount,
            phase = touch.Phase,
        };

    /// <summary>Creates a touch from the state of the mouse. The caller keeps the last position from tick to tick.</summary>
    public static ZVTouch FromMouse(ref Vector2? lastMousePosition)
    {
        var position = Inputs.PointerPosition;
        var touch = new ZVTouch
        {
            fingerID = MouseFinger,
            position = position,
            deltaPosition = position - (lastMousePosition ?? position),
        };
        var isUp = ZVInput.GetMouseButtonUp(0);
        touch.phase =
            isUp ? TouchPhase.Ended
            : ZVInput.GetMouseButtonDown(0) ? TouchPhase.Began
            : TouchPhase.Moved;
        lastMousePosition = isUp ? null : position;
        return touch;
    }
}
