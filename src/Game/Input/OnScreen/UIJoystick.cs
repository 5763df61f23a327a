namespace DEZidaz;

/// <summary>
/// On-screen joystick for touch input, either fixed in a corner or appearing where a finger is held for a moment. Its value ranges from -1
/// to 1 on each axis.
/// </summary>
public class UIJoystick : UI
{
    public UIWidget? _Stick;
    public UIWidget? _Dpad;

    /// <summary>Widget that can also drive a free joystick.</summary>
    public UIWidget? _Dummy;
    public bool _DrawRegion;

    /// <summary>Shown only while it is held.</summary>
    public bool _AutoHide;
    public float _StickRadius = 10;

    /// <summary>Fraction of the full deflection below which the value is 0.</summary>
    public float _DeadZone;
    public float _FlightDeadZone;

    /// <summary>Distance of the finger from the center that gives the full value.</summary>
    public float _TouchRadius = 80;

    /// <summary>Greatest distance that the image of the stick moves.</summary>
    public float _ViewRadius = 60;

    /// <summary>Distance of the finger at which the stick is released.</summary>
    public float _MaxTouchRange = 350;

    /// <summary>Exponent of the response curve. Above 1, small deflections have less effect.</summary>
    public float _Gain = 1.75f;
    public float _FlightGain = 1;
    public float _XLimit = 1;
    public float _YLimit = 1;
    public Vector2 _Position;

    /// <summary>Area in which a finger grabs the stick, from the upper left. Set in fractions of the screen for a free stick.</summary>
    public Rect _TapRegion = new(0, .5f, .5f, .5f);

    /// <summary>Time for which a finger must be held until a free joystick appears, in seconds.</summary>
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

    /// <summary>Joystick that was started last.</summary>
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

    /// <summary>Returns the position of the finger that holds the stick. If none does, the first one in the region grabs it.</summary>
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

    // The joystick may have another size in the next scene.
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

    /// <summary>Converts a screen point to the local units in which the stick moves.</summary>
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
            // Fractions are converted to screen units in the first scene.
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
