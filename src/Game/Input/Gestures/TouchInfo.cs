namespace DEZidaz;

/// <summary>State of a finger that touches the screen, for gesture recognition.</summary>
public class TouchInfo(Vector2 inPos, int inFId, double inTime, bool touchStartedOnUI)
{
    public enum State
    {
        NONE,
        DRAGGING,
        ROTATE,
        ZOOM,
    }

    /// <summary>Position from the lower left. Only updated by the steps of drags, rotations and pinches.</summary>
    public Vector2 pPosition { get; set; } = inPos;
    public Vector2 pLastPosition { get; set; } = inPos;

    /// <summary>Game time at which the finger went down.</summary>
    public double pTime { get; set; } = inTime;
    public int pFingerID { get; set; } = inFId;
    public State pState { get; set; }
    public bool pTouchStartedOnUI { get; set; } = touchStartedOnUI;
}
