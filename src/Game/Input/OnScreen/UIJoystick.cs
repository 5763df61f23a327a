namespace DEZidaz;

/// <summary>
/// A stick on the screen, for fingers: in one of the corners, or wherever a finger is held for a moment. Inputs read its value,
/// -1 to 1 on each axis.
/// </summary>
public class UIJoystick : UI
{
    public UIWidget? _Stick;
    public UIWidget? _Dpad;

    /// <summary>May also drive a free stick.</summary>
    public UIWidget? _Dummy;
    public bool _DrawRegion;

    /// <summary>Shown only while it is held.</summary>
    public bool _AutoHide;
    public float _StickRadius = 10;

    /// <summary>A part of the full way, below which the value is 0.</summary>
    public float _DeadZone;
    public float _FlightDeadZone;

    /// <summary>The way that gives the full value.</summary>
    public float _TouchRadius = 80;

    /// <summary>How far the picture of the stick goes.</summary>
    public float _ViewRadius = 60;

    /// <summary>The way at which the stick is let go.</summary>
    public float _MaxTouchRange = 350;

    /// <summary>Above 1 it begins gently.</summary>
    public float _Gain = 1.75f;
    public float _FlightGain = 1;
    public float _XLimit = 1;
    public float _YLimit = 1;
    public Vector2 _Position;

    /// <summary>Where a finger takes the stick, from the upper left; of a free stick in fractions of the screen.</summary>
    public Rect _TapRegion = new(0, .5f, .5f, .5f);

    /// <summary>Seconds until a free stick appears.</summary>
    public float _HoldTime = 1;
    public bool _IgnoreInputMode;

    private int mTouchID = -1;
    private Vector2 mPrevMousePosition;
    private float mElapsedTime;
    private Vector2 mInputPosition;
    private Vector2 mStickDefaultPosition;
    private bool mIsDraging;
    private bool mIsInitialized;

    static UIJoystick() => Stage.Resetting += () => pInstance = null;

    /// <summary>The one that started last.</summary>
    [Living]
    public static UIJoystick? pInstance
    {
        get => field == null ? null : field;
        set;
    }

    public bool pIsPressed { get; set; }

    public JoystickPosition pPos { get; set; }

    public void ShowJoystick(bool inShow)
    {
        if (!inShow)
            mElapsedTime = 0;
        if (_Dpad != null)
            _Dpad.pVisible = inShow;
        if (_Stick != null)
            _Stick.pVisible = inShow;
    }

    public void ResetJoystick()
    {
        pIsPressed = false;
        mTouchID = -1;
        mPrevMousePosition = default;
        mElapsedTime = 0;
        mIsDraging = false;
        _Position = default;
        mInputPosition = mStickDefaultPosition;
        PutStick(mStickDefaultPosition);
    }

    public bool IsInRegion(Vector3 mousePos) =>
        _TapRegion.Contains(new Vector2(mousePos.X, Screen.Height - mousePos.Y));

    /// <summary>Where the finger that holds the stick is; the first one inside the region takes it.</summary>
    public bool GetMousePosition(out Vector3 outMousePos)
    {
        outMousePos = ZVInput.mousePosition;
        if (ZVInput.IsTouchInput() && !Platform.IsEditor())
        {
            foreach (var touch in Inputs.Touches)
            {
                if (touch.Phase >= TouchPhase.Ended)
                    continue;
                var position = new Vector3(touch.Position, 0);
                if (touch.Number != mTouchID && (mTouchID >= 0 || !IsInRegion(position)))
                    continue;
                mTouchID = touch.Number;
                outMousePos = position;
                return true;
            }
            return false;
        }
        if (!ZVInput.GetMouseButton(0))
            return false;
        if (mTouchID == -1 && IsInRegion(outMousePos))
            mTouchID = 1;
        return mTouchID > 0;
    }

    public void OnDragStick(UIWidget? inItem, Vector2 inDelta)
    {
        if (!pVisible || inItem == null || inItem != _Stick && !(pPos == JoystickPosition.FREE && inItem == _Dummy))
            return;
        mInputPosition += inDelta;
        var way = mInputPosition - mStickDefaultPosition;
        var part = Vector2.Clamp(way / _TouchRadius, -Vector2.One, Vector2.One);
        if (part.LengthSquared() < _DeadZone * _DeadZone)
            part = default;
        _Position = new Vector2(Respond(part.X, _XLimit), Respond(part.Y, _YLimit));
        if (way.Length() >= _MaxTouchRange)
            LetGo();
        else
            PutStick(mStickDefaultPosition + way * Math.Min(1, _ViewRadius / Math.Max(way.Length(), .001f)));
    }

    protected override void OnInitialize()
    {
        base.OnInitialize();
        if (_Stick != null)
            mStickDefaultPosition = new Vector2(_Stick.pLocalPosition.X, _Stick.pLocalPosition.Y);
    }

    protected override void Start()
    {
        if (!Platform.IsHandheldDevice())
        {
            Destroy(Owner);
            return;
        }
        Owner.Keep();
        pInstance = this;
        base.Start();
        ShowJoystick(!_AutoHide);
        ResetJoystick();
    }

    // Another scene may show it at another size.
    protected override void OnSceneLoaded(string name, bool added) => mIsInitialized = false;

    protected override void LateUpdate()
    {
        FindRegion();
        if (!pVisible)
            return;
        var isFree = pPos == JoystickPosition.FREE;
        var isHeld = GetMousePosition(out var pointer);
        if (
            !isHeld
            || isFree && (!ZVInput.GetMouseButton(0) || ZVInput.touchCount >= 2 || !mIsDraging && !IsInRegion(pointer))
        )
        {
            LetGo();
            return;
        }
        pIsPressed = true;
        mElapsedTime += Clock.Delta;
        if (isFree && mElapsedTime < _HoldTime)
            return;
        var point = new Vector2(pointer.X, pointer.Y);
        if (!mIsDraging)
            Grip(point, isFree);
        else if (Vector2.DistanceSquared(point, mPrevMousePosition) > .0001f)
            OnDragStick(_Stick, ToStick(point) - ToStick(mPrevMousePosition));
        if (mIsDraging)
            mPrevMousePosition = point;
    }

    protected override void OnVisibleChanged(bool newVisible)
    {
        base.OnVisibleChanged(newVisible);
        if (!_IgnoreInputMode && Utilities.IsKeyboardAttached() && ZVInput.pInstance.pInputMode == InputMode.MOUSE)
            pVisible = false;
        if (!pVisible)
            ResetJoystick();
    }

    protected override void OnDrag(UIWidget widget, PointerEvent eventData)
    {
        if (pVisible)
            base.OnDrag(widget, eventData);
    }

    private void Grip(Vector2 point, bool isFree)
    {
        mIsDraging = true;
        ShowJoystick(true);
        if (isFree)
        {
            mStickDefaultPosition = ToStick(point);
            PutStick(mStickDefaultPosition);
            if (_Dpad != null)
                _Dpad.pLocalPosition = new Vector3(mStickDefaultPosition, _Dpad.pLocalPosition.Z);
        }
        mInputPosition = mStickDefaultPosition;
    }

    private void LetGo()
    {
        ResetJoystick();
        ShowJoystick(!_AutoHide);
    }

    private void PutStick(Vector2 place)
    {
        if (_Stick != null)
            _Stick.pLocalPosition = new Vector3(place, _Stick.pLocalPosition.Z);
    }

    /// <summary>A point of the screen in the units in which the stick moves.</summary>
    private Vector2 ToStick(Vector2 point)
    {
        var around = _Stick != null && _Stick.Owner.Parent!.Rect is { } parent ? parent : pRectTransform!;
        UIUtility.ScreenPointToLocalPoint(around, point, pCanvas!.Camera, out var local);
        return local;
    }

    private float Respond(float part, float limit) =>
        MathF.Sign(part) * Math.Clamp(MathF.Pow(Math.Abs(part), _Gain), 0, limit);

    private void FindRegion()
    {
        if (mIsInitialized)
            return;
        mIsInitialized = true;
        if (pPos == JoystickPosition.NONE)
            return;
        if (pPos == JoystickPosition.FREE)
        {
            // Fractions until the first scene, units from then on.
            if (_TapRegion.Right <= 1 && _TapRegion.Top <= 1)
                _TapRegion = new Rect(
                    _TapRegion.X * Screen.Width,
                    _TapRegion.Y * Screen.Height,
                    _TapRegion.Width * Screen.Width,
                    _TapRegion.Height * Screen.Height
                );
            return;
        }
        if (_Dpad == null || _Dpad._Background == null)
            return;
        Span<Vector3> corners = stackalloc Vector3[4];
        _Dpad._Background.Rect.GetWorldCorners(corners);
        var low = UIUtility.WorldToScreenPoint(corners[0], pCanvas!.Camera);
        var high = UIUtility.WorldToScreenPoint(corners[2], pCanvas.Camera);
        _TapRegion = new Rect(low.X, Screen.Height - high.Y, high.X - low.X, high.Y - low.Y);
    }
}
