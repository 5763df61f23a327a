namespace DEZidaz;

/// <summary>
/// Gesture recognizer: turns touches into taps, flicks, drags, pinches and rotations. Its events report points from the upper left of the
/// screen; the return values of their handlers are ignored.
/// </summary>
[UpdateRank(Rank.Input)]
public class TouchManager : Component
{
    private const int FINGERS = 5;

    private static TouchManager? mInstance;

    /// <summary>Time before a finger can start a drag, in seconds.</summary>
    public float _TouchSensitivity = .4f;

    /// <summary>Squared distance before a finger can start a drag, in pixels.</summary>
    public float _DragDistance = 50;

    /// <summary>Maximum duration of a tap, in seconds.</summary>
    public float _TapSensitivity = .12f;

    /// <summary>Squared distance within which a touch is a tap.</summary>
    public float _TapDistance = 20;

    /// <summary>Maximum duration of a flick, in seconds.</summary>
    public float _FlickSensitivity = .2f;

    /// <summary>Squared minimum distance of a flick.</summary>
    public float _FlickDistance = 49;

    /// <summary>True if there is only one instance, which survives scene changes.</summary>
    public bool _SingleInstance = true;

    private readonly TouchInfo?[] mTouchInProgress = new TouchInfo?[FINGERS];
    private readonly bool[] mWasEager = new bool[FINGERS];
    private Vector2? mLastMousePosition;
    private bool mHasStarted;

    public delegate void OnTouch(int fingerID, Vector2 position);
    public delegate bool OnTouchMove(int fingerID, Vector2 position);
    public delegate void OnFingerDown(int fingerID, Vector2 position);
    public delegate void OnFingerUp(int fingerID, Vector2 position);
    public delegate void OnTap(int fingerID, Vector2 position);

    /// <summary>Called for a flick. The y axis of its movement points up, but that of its position points down.</summary>
    public delegate void OnFlick(int fingerID, Vector2 position, Vector2 deltaPosition, int direction, int magnitude);
    public delegate bool OnZoom(bool zoomOut, float distance);
    public delegate bool OnRotate(bool right);
    public delegate void OnDragStart(Vector2 position, int fingerID);
    public delegate bool OnDrag(Vector2 newPosition, Vector2 oldPosition, int fingerID);
    public delegate void OnDragEnd(Vector2 position, int fingerID);

    /// <summary>Raised in every tick in which a finger stays down.</summary>
    public static event OnTouch? OnTouchEvent;
    public static event OnTouchMove? OnTouchMoveEvent;
    public static event OnFingerDown? OnFingerDownEvent;
    public static event OnFingerUp? OnFingerUpEvent;
    public static event OnTap? OnTapEvent;
    public static event OnFlick? OnFlickEvent;
    public static event OnZoom? OnZoomEvent;
    public static event OnRotate? OnRotateEvent;
    public static event OnDragStart? OnDragStartEvent;
    public static event OnDrag? OnDragEvent;
    public static event OnDragEnd? OnDragEndEvent;

    static TouchManager() =>
        Stage.Resetting += () =>
        {
            mInstance = null;
            OnTouchEvent = null;
            OnTouchMoveEvent = null;
            OnFingerDownEvent = null;
            OnFingerUpEvent = null;
            OnTapEvent = null;
            OnFlickEvent = null;
            OnZoomEvent = null;
            OnRotateEvent = null;
            OnDragStartEvent = null;
            OnDragEvent = null;
            OnDragEndEvent = null;
        };

    [Living]
    public static TouchManager? pInstance => mInstance == null ? null : mInstance;

    public static TouchManager Init() =>
        mInstance == null ? mInstance = new SceneObject("TouchManager").Add<TouchManager>() : mInstance;

    public static void SetSensitivity(float sensitivity)
    {
        if (mInstance != null)
            mInstance._TouchSensitivity = sensitivity;
    }

    public static void SetDragDistance(float distance)
    {
        if (mInstance != null)
            mInstance._DragDistance = distance;
    }

    public static void SetFlickDistance(float distance)
    {
        if (mInstance != null)
            mInstance._FlickDistance = distance;
    }

    /// <summary>Returns the state of a finger, or null if it isn't tracked.</summary>
    public TouchInfo? GetTouchForFinger(int fingerID) =>
        fingerID is >= 0 and < FINGERS ? mTouchInProgress[fingerID] : null;

    public bool TouchStartedOnUI(int fingerID) => GetTouchForFinger(fingerID)?.pTouchStartedOnUI ?? false;

    public bool IsTap(ZVTouch jsTouch, TouchInfo touchInfo) =>
        jsTouch.tapCount >= 1
        && Now - touchInfo.pTime < _TapSensitivity
        && Vector2.DistanceSquared(touchInfo.pLastPosition, jsTouch.position) < _TapDistance;

    protected override void OnCreate()
    {
        if (mInstance == null)
        {
            mInstance = this;
            if (!_SingleInstance)
                return;
            Owner.Keep();
            MobileUtilities.AddToPersistentScriptList(this);
        }
        else if (_SingleInstance)
        {
            MobileUtilities.RemoveFromPersistentScriptList(this);
            Destroy(Owner);
        }
    }

    protected override void Start()
    {
        ZVInput.multiTouchEnabled = true;
        mHasStarted = true;
    }

    protected override void Update()
    {
        // The window reports a pressed mouse as a touch, too, so touches count in any input mode.
        if ((ZVInput.IsTouchInput() || Inputs.Touches.Count > 0) && !Platform.IsEditor())
        {
            foreach (var touch in Inputs.Touches)
                Process(ZVTouch.FromTouch(touch));
        }
        else if (ZVInput.GetMouseButton(0) || ZVInput.GetMouseButtonUp(0))
        {
            Process(ZVTouch.FromMouse(ref mLastMousePosition));
        }
    }

    private static double Now => Clock.Game;

    private static Vector2 ToScreen(Vector2 position) => position with { Y = Screen.Height - position.Y };

    private void Process(ZVTouch touch)
    {
        if (touch.fingerID >= FINGERS || IsEager(ref touch))
            return;
        var point = ToScreen(touch.position);
        if (touch.phase is TouchPhase.Moved or TouchPhase.Stationary)
            OnTouchEvent?.Invoke(touch.fingerID, point);
        var known = mTouchInProgress[touch.fingerID];
        switch (touch.phase)
        {
            case TouchPhase.Began when known == null && mHasStarted:
                mTouchInProgress[touch.fingerID] = new TouchInfo(touch.position, touch.fingerID, Now, IsOnUI(touch));
                OnFingerDownEvent?.Invoke(touch.fingerID, point);
                break;
            case TouchPhase.Moved when known != null:
                Move(touch, known, point);
                break;
            case TouchPhase.Stationary
                when known is { pState: TouchInfo.State.NONE }
                    && Now - known.pTime > 2 * _TouchSensitivity
                    && !IsTap(touch, known):
                known.pState = TouchInfo.State.DRAGGING;
                OnDragStartEvent?.Invoke(point, known.pFingerID);
                break;
            case TouchPhase.Ended or TouchPhase.Canceled:
                // Handlers may still query the touch, so it is removed after them, even if one fails.
                try
                {
                    Lift(touch, known, point);
                }
                finally
                {
                    mTouchInProgress[touch.fingerID] = null;
                }
                break;
        }
    }

    /// <summary>True for an eager tap, which nobody hears of. If the finger moves on, its touch begins there.</summary>
    private bool IsEager(ref ZVTouch touch)
    {
        var wasEager = mWasEager[touch.fingerID];
        var isEager = mWasEager[touch.fingerID] = Pointers.IsEager(touch.fingerID);
        if (wasEager && !isEager && touch.phase == TouchPhase.Moved)
            touch.phase = TouchPhase.Began;
        return isEager || wasEager && touch.phase >= TouchPhase.Ended;
    }

    /// <summary>True if the touch is on a widget or on a modal screen, which covers everything, even where it has no widget.</summary>
    private static bool IsOnUI(ZVTouch touch) =>
        UI._GlobalExclusiveUI != null
        || UIManager.pInstance is { } manager
            && manager.GetGlobalMouseOverItem(ZVInput.touchCount > 0 ? touch.fingerID : -1) != null;

    private void Move(ZVTouch touch, TouchInfo info, Vector2 point)
    {
        if (
            Now - info.pTime <= _TouchSensitivity
            || Vector2.DistanceSquared(info.pLastPosition, touch.position) <= _DragDistance
        )
            return;
        OnTouchMoveEvent?.Invoke(touch.fingerID, point);
        // Where nobody listens for two fingers, one goes on dragging, although the other hand has touched the screen.
        if (
            (OnZoomEvent != null || OnRotateEvent != null)
            && Inputs.Touches is [var first, var second]
            && !Inputs.IsResting(first.Number)
            && !Inputs.IsResting(second.Number)
            && mTouchInProgress[0] is { } one
            && mTouchInProgress[1] is { } other
            && MoveTwo(one, other, first.Position, second.Position)
        )
            return;
        if (info.pState != TouchInfo.State.DRAGGING)
        {
            info.pState = TouchInfo.State.DRAGGING;
            OnDragStartEvent?.Invoke(point, info.pFingerID);
            return;
        }
        info.pLastPosition = info.pPosition;
        info.pPosition = touch.position;
        OnDragEvent?.Invoke(point, ToScreen(info.pLastPosition), info.pFingerID);
    }

    /// <summary>Two-finger gestures: a pinch keeps the direction between the fingers, a rotation changes it. False if neither.</summary>
    private static bool MoveTwo(TouchInfo one, TouchInfo other, Vector2 first, Vector2 second)
    {
        var before = other.pPosition - one.pPosition;
        var now = second - first;
        one.pPosition = first;
        other.pPosition = second;
        var turned = (before / before.Length() - now / now.Length()).LengthSquared();
        if (turned <= .1f)
        {
            var closer = before.Length() - now.Length();
            if (Math.Abs(closer) <= 3)
                return false;
            OnZoomEvent?.Invoke(closer > 0, closer);
            one.pState = other.pState = TouchInfo.State.ZOOM;
            return true;
        }
        if (!(turned < 1))
            return false;
        OnRotateEvent?.Invoke(before.X * now.Y - before.Y * now.X < 0);
        one.pState = other.pState = TouchInfo.State.ROTATE;
        return true;
    }

    private void Lift(ZVTouch touch, TouchInfo? info, Vector2 point)
    {
        OnFingerUpEvent?.Invoke(touch.fingerID, point);
        if (info == null)
            return;
        if (IsTap(touch, info))
        {
            OnTapEvent?.Invoke(info.pFingerID, point);
        }
        else if (
            Now - info.pTime < _FlickSensitivity
            && Vector2.DistanceSquared(info.pLastPosition, touch.position) > _FlickDistance
        )
        {
            info.pLastPosition = info.pPosition;
            info.pPosition = touch.position;
            var way = info.pPosition - info.pLastPosition;
            OnFlickEvent?.Invoke(info.pFingerID, point, way, (int)DirectionOf(way), (int)way.Length());
        }
        if (info.pState == TouchInfo.State.DRAGGING)
            OnDragEndEvent?.Invoke(point, info.pFingerID);
    }

    private static FlickDir DirectionOf(Vector2 way)
    {
        if (way == default)
            return FlickDir.NONE;
        var angle = Maths.Repeat(MathF.Atan2(way.Y, way.X) * Maths.RadiansToDegrees, 360);
        return ((int)MathF.Ceiling((angle - 22.5f) / 45) % 8) switch
        {
            1 => FlickDir.NE,
            2 => FlickDir.N,
            3 => FlickDir.NW,
            4 => FlickDir.W,
            5 => FlickDir.SW,
            6 => FlickDir.S,
            7 => FlickDir.SE,
            _ => FlickDir.E,
        };
    }
}
