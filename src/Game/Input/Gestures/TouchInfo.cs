namespace DEZidaz;

/// <summary>A finger that is down, and what became of it.</summary>
public class TouchInfo(Vector2 inPos, int inFId, double inTime, bool touchStartedOnUI)
{
    public enum State
    {
        NONE,
        DRAGGING,
        ROTATE,
        ZOOM,
    }

    /// <summary>From the lower left; follows the finger only in steps of drags, turns and pinches.</summary>
    public Vector2 pPosition { get; set; } = inPos;
    public Vector2 pLastPosition { get; set; } = inPos;

    /// <summary>When the finger went down.</summary>
    public double pTime { get; set; } = inTime;
    public int pFingerID { get; set; } = inFId;
    public State pState { get; set; }
    public bool pTouchStartedOnUI { get; set; } = touchStartedOnUI;
}
