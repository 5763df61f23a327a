namespace Zidaz;

/// <summary>Input state of the current tick: touches, mouse, keyboard, text and accelerometer. Reported by the window or a script.</summary>
public static class Inputs
{
    private static readonly TouchTracker Fingers = new();
    private static readonly PrimaryTouch Primary = new();
    private static readonly KeyboardState Keys = new();
    private static Vector2 mReportedWheel;
    private static Vector2 mReportedWheelPosition;
    private static Vector3 mReportedAcceleration;
    private static bool mIsUsedUp;

    static Inputs() =>
        Stage.Resetting += () =>
        {
            Fingers.Reset();
            Primary.Reset();
            Keys.Reset();
            Buttons.Clear();
            Axes.Clear();
            mReportedWheel = default;
            Wheel = default;
            PointerPosition = default;
            mReportedAcceleration = Acceleration = default;
            TakesManyTouches = true;
            CompositionMode = default;
            CompositionPlace = default;
            mIsUsedUp = false;
        };

    /// <summary>Current touches, sorted by number. A finished touch stays in the list for one more tick.</summary>
    public static IReadOnlyList<Touch> Touches => Fingers.All;

    /// <summary>Enables multi-touch. If false, further fingers are ignored while one is down.</summary>
    public static bool TakesManyTouches { get; set; } = true;

    /// <summary>Position of the mouse, or of the primary touch that emulates it. Changes only while something is pressed.</summary>
    public static Vector2 PointerPosition { get; internal set; }

    /// <summary>Number of the primary touch, which emulates the mouse, or 0 if there is none.</summary>
    public static int PointerNumber => Primary.Touch?.Number ?? 0;

    /// <summary>Text typed in this tick, and text being composed by the input method (IME).</summary>
    public static string TypedText => Keys.TypedText;

    public static string ComposedText => Keys.ComposedText;

    public static CompositionMode CompositionMode { get; set; }

    /// <summary>Screen position next to which the input method (IME) shows its candidates. Set by a text field while it is edited.</summary>
    public static Vector2 CompositionPlace { get; set; }

    public static Vector2 Wheel { get; private set; }

    /// <summary>Gravity and movement of the device in g: right, up and toward the viewer. (0, -1, 0) if upright; zero without a sensor.</summary>
    public static Vector3 Acceleration { get; private set; }

    /// <summary>Orientation derived from the accelerometer, or unknown without a sensor.</summary>
    public static DeviceOrientation Orientation
    {
        get
        {
            var pull = Acceleration;
            var size = Vector3.Abs(Acceleration);
            if (pull == default)
                return DeviceOrientation.Unknown;
            if (size.Z > Math.Max(size.X, size.Y))
                return pull.Z < 0 ? DeviceOrientation.FaceUp : DeviceOrientation.FaceDown;
            if (size.X > size.Y)
                return pull.X < 0 ? DeviceOrientation.LandscapeLeft : DeviceOrientation.LandscapeRight;
            return pull.Y < 0 ? DeviceOrientation.Portrait : DeviceOrientation.PortraitUpsideDown;
        }
    }

    /// <summary>True while any key or touch is held. Fingers that merely rest on the screen while another one plays don't count.</summary>
    public static bool AnyHeld => !mIsUsedUp && (Keys.Any(KeyState.Held) || IsMouse(TouchPhase.Stationary));

    /// <summary>Like <see cref="AnyHeld"/>, but ignores a finger that hasn't moved for some seconds, such as a thumb holding the device.</summary>
    public static bool AnyBusy => AnyHeld && (Keys.Any(KeyState.Held) || !Primary.IsIdle);

    public static bool IsHeld(KeyCode key) => !mIsUsedUp && Keys.Is(key, KeyState.Held);

    public static bool IsPressed(KeyCode key) => !mIsUsedUp && Keys.Is(key, KeyState.Pressed);

    public static bool IsReleased(KeyCode key) => !mIsUsedUp && Keys.Is(key, KeyState.Released);

    /// <summary>Keys pressed in this tick, in their order: on a slow computer, one tick can hold several.</summary>
    public static IEnumerable<KeyCode> PressedKeys =>
        Keys.Strokes.Select(stroke => stroke.Key).Where(IsPressed).Distinct();

    /// <summary>Mouse button 0 is emulated by the primary touch. Other mouse buttons are never down.</summary>
    public static bool IsMouseHeld(int button) => !mIsUsedUp && button == 0 && IsMouse(TouchPhase.Stationary);

    public static bool IsMousePressed(int button) => !mIsUsedUp && button == 0 && IsMouse(TouchPhase.Began);

    public static bool IsMouseReleased(int button) => !mIsUsedUp && button == 0 && IsMouse(TouchPhase.Ended);

    /// <summary>Looks up a name in <see cref="Buttons"/>, or else a key of that name. "MouseLeft" is mouse button 0.</summary>
    public static bool IsButtonHeld(string name) => name == MouseLeft ? IsMouseHeld(0) : IsButton(name, KeyState.Held);

    public static bool IsButtonPressed(string name) =>
        name == MouseLeft ? IsMousePressed(0) : IsButton(name, KeyState.Pressed);

    public static bool IsButtonReleased(string name) =>
        name == MouseLeft ? IsMouseReleased(0) : IsButton(name, KeyState.Released);

    /// <summary>Returns the value of a named axis, from -1 to 1 for keys, or the movement of the mouse or wheel. 0 for unknown names.</summary>
    public static float GetAxis(string name)
    {
        if (mIsUsedUp)
            return 0;
        if (!Axes.TryGetValue(name, out var keys))
        {
            var moved = Primary.Touch?.Delta ?? default;
            return name switch
            {
                "Mouse X" => moved.X,
                "Mouse Y" => moved.Y,
                "Mouse ScrollWheel" => Wheel.Y,
                _ => 0,
            };
        }
        return (Keys.IsAny(keys.More, KeyState.Held) ? 1 : 0) - (Keys.IsAny(keys.Less, KeyState.Held) ? 1 : 0);
    }

    /// <summary>Key bindings of named buttons. Filled by the game.</summary>
    public static Dictionary<string, KeyCode[]> Buttons { get; } = [];

    /// <summary>Key bindings of named axes: the keys for -1 and those for 1.</summary>
    public static Dictionary<string, (KeyCode[] Less, KeyCode[] More)> Axes { get; } = [];

    /// <summary>Consumes the input: buttons, keys and axes are ignored for the rest of the tick. The list of touches isn't affected.</summary>
    public static void UseUp() => mIsUsedUp = true;

    // Input events reported by the window or a script. They take effect in the next tick. The mouse is finger -1.
    public static void ReportTouch(long finger, TouchPhase phase, Vector2 position) =>
        Fingers.Report(finger, phase, position);

    public static void ReportKey(KeyCode key, bool down) => Keys.Report(key, down);

    public static void ReportText(string typed, string composed = "") => Keys.Report(typed, composed);

    public static void ReportWheel(Vector2 turned, Vector2 position)
    {
        mReportedWheel += turned;
        mReportedWheelPosition = position;
    }

    public static void ReportAcceleration(Vector3 acceleration) => mReportedAcceleration = acceleration;

    /// <summary>Mouse position when the wheel was turned.</summary>
    internal static Vector2 WheelPosition { get; private set; }

    /// <summary>Key strokes (including auto-repeat) and typed text of this tick in their order, for the text field that has the focus.</summary>
    internal static List<KeyStroke> Strokes => Keys.Strokes;

    private const string MouseLeft = "MouseLeft";

    /// <summary>True if a finger merely rests on the screen while another one plays.</summary>
    public static bool IsResting(int touch) => Primary.IsResting(touch);

    internal static void BeginTick()
    {
        mIsUsedUp = false;
        Keys.BeginTick();
        Fingers.BeginTick(Keys.IsDown(KeyCode.LeftAlt) || Keys.IsDown(KeyCode.RightAlt));
        Primary.Update(Fingers.All);
        if (Primary.Touch is { } touch)
            PointerPosition = touch.Position;
        Wheel = mReportedWheel;
        WheelPosition = mReportedWheelPosition;
        mReportedWheel = default;
        Acceleration = mReportedAcceleration;
    }

    /// <summary>Tests whether the primary touch has just begun, is held (pass Stationary) or has just ended.</summary>
    private static bool IsMouse(TouchPhase asked) =>
        Primary.Touch is { Phase: var phase }
        && asked switch
        {
            TouchPhase.Began => phase == TouchPhase.Began,
            TouchPhase.Ended => phase >= TouchPhase.Ended,
            _ => phase < TouchPhase.Ended,
        };

    private static bool IsButton(string name, KeyState state)
    {
        if (mIsUsedUp)
            return false;
        return Buttons.TryGetValue(name, out var keys)
            ? Keys.IsAny(keys, state)
            : Keys.Is(KeyboardState.Named(name), state);
    }
}
