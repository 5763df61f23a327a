/*
 * Turns momentary touch events into a state that can be polled. The handlers, subscribed on
 * construction, store the latest gesture and its expiry time through Remember. Update moves the
 * input's value towards the maximum while that gesture is in the source's mask, and LateUpdate
 * forgets it once expired. StopListening must be called to detach the handlers.
 */
namespace DEZidaz;

/// <summary>Input source: touch gestures, each of which stays active for a moment.</summary>
public class TouchProcessor : InputProcessor
{
    private const float DELAY_TIME = .2f;

    private readonly InputInfo mInfo;
    private TouchID mLastTouchID;
    /// <summary>
    /// Game time at which the last gesture expires, not when it occurred.
    /// </summary>
    private double mRegTime = double.MaxValue;

    public TouchProcessor(InputInfo info)
    {
        mInfo = info;
        TouchManager.Init();
        TouchManager.OnFingerUpEvent += OnFingerUp;
        TouchManager.OnTapEvent += OnTap;
        TouchManager.OnFlickEvent += OnFlick;
    }

    public bool Update(GameInput input)
    {
        if (!IsPressed())
            return false;
        // Covers a share of the remaining distance per tick: with a step of 10, a delta of .02 and
        // a maximum of 1, the value goes from 0 to .2, then .36. The clamp prevents overshooting
        // in a long tick.
        input._Value = Maths.Lerp(input._Value, mInfo._MaxVal, Math.Clamp(Clock.Delta * Math.Abs(mInfo._Step), 0, 1));
        return true;
    }

    public void LateUpdate(GameInput input)
    {
        // Expiring here, after Update, lets a gesture be seen by at least one Update even if a
        // tick lasts longer than DELAY_TIME.
        if (mLastTouchID != TouchID.NONE && Clock.Game > mRegTime)
            mLastTouchID = TouchID.NONE;
    }

    public bool IsPressed() => (mLastTouchID & mInfo._TouchEvents) != 0;

    public bool IsDown() => IsPressed();

    public bool IsUp() => !IsPressed();

    internal void StopListening()
    {
        TouchManager.OnFingerUpEvent -= OnFingerUp;
        TouchManager.OnTapEvent -= OnTap;
        TouchManager.OnFlickEvent -= OnFlick;
    }

    // The release of a finger is reported before the gesture that it completes, which then replaces it.
    private void OnFingerUp(int fingerID, Vector2 position) => Remember(TouchID.SINGLE_TAP);

    private void OnTap(int fingerID, Vector2 position) => Remember(TouchID.DOUBLE_TAP);

    /// <summary>
    /// An unlisted direction keeps the last gesture but restarts its time.
    /// </summary>
    private void OnFlick(int fingerID, Vector2 position, Vector2 deltaPosition, int direction, int magnitude) =>
        Remember(
            (FlickDir)direction switch
            {
                FlickDir.N => TouchID.SWIPE_UP,
                FlickDir.NW => TouchID.SWIPE_DIGONAL_TOP_LEFT,
                FlickDir.W => TouchID.SWIPE_LEFT,
                FlickDir.SW => TouchID.SWIPE_DIGONAL_BOTTOM_LEFT,
                FlickDir.S => TouchID.SWIPE_DOWN,
                FlickDir.SE => TouchID.SWIPE_DIGONAL_BOTTOM_RIGHT,
                FlickDir.E => TouchID.SWIPE_RIGHT,
                FlickDir.NE => TouchID.SWIPE_DIGONAL_TOP_RIGHT,
                _ => mLastTouchID,
            }
        );

    private void Remember(TouchID touch)
    {
        mLastTouchID = touch;
        mRegTime = Clock.Game + DELAY_TIME;
    }
}
