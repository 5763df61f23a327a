namespace Zidaz;

/// <summary>Touches, pointer, keys and typed text of this tick; what the window reports or a script injects.</summary>
public static class Inputs
{
    private static readonly TouchList Fingers = new();
    private static readonly PlayingFinger Player = new();
    private static readonly KeyBoard Keys = new();
    private static Vector2 mReportedWheel;
    private static Vector2 mReportedWheelPosition;
    private static Vector3 mReportedAcceleration;
    private static bool mIsUsedUp;

    static Inputs() =>
        Stage.Resetting += () =>
        {
            Fingers.Reset();
            Player.Reset();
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

    /// <summary>Sorted by number; a lifted touch is listed for one last tick.</summary>
    public static IReadOnlyList<Touch> Touches => Fingers.All;

    /// <summary>False lets no further finger in while one is down.</summary>
    public static bool TakesManyTouches { get; set; } = true;

    /// <summary>Position of the mouse, or of the finger that plays its part. It changes only in ticks with a touch.</summary>
    public static Vector2 PointerPosition { get; internal set; }

    /// <summary>The number of the finger that plays the mouse's part; 0 without one.</summary>
    public static int PointerNumber => Player.Touch?.Number ?? 0;

    /// <summary>Typed and composed text of the tick.</summary>
    public static string TypedText => Keys.TypedText;

    public static string ComposedText => Keys.ComposedText;

    public static CompositionMode CompositionMode { get; set; }

    /// <summary>The point of the screen beside which the system offers characters; a text field sets its own when it is edited.</summary>
    public static Vector2 CompositionPlace { get; set; }

    public static Vector2 Wheel { get; private set; }

    /// <summary>What pulls at the device, as a multiple of its weight: right, up and towards the viewer. Zero without a sensor.</summary>
    public static Vector3 Acceleration { get; private set; }

    /// <summary>As the acceleration tells; unknown without a sensor.</summary>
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

    /// <summary>A key or touch is held; fingers that only rest beside one that plays don't count.</summary>
    public static bool AnyHeld => !mIsUsedUp && (Keys.Any(KeyState.Held) || IsMouse(TouchPhase.Stationary));

    /// <summary>The same without a finger that lies still for seconds, as that of a hand that holds the device.</summary>
    public static bool AnyBusy => AnyHeld && (Keys.Any(KeyState.Held) || !Player.IsIdle);

    public static bool IsHeld(KeyCode key) => !mIsUsedUp && Keys.Is(key, KeyState.Held);

    public static bool IsPressed(KeyCode key) => !mIsUsedUp && Keys.Is(key, KeyState.Pressed);

    public static bool IsReleased(KeyCode key) => !mIsUsedUp && Keys.Is(key, KeyState.Released);

    /// <summary>Mouse button 0 is the first finger, or the next if that only rests on the screen; others are never down.</summary>
    public static bool IsMouseHeld(int button) => !mIsUsedUp && button == 0 && IsMouse(TouchPhase.Stationary);

    public static bool IsMousePressed(int button) => !mIsUsedUp && button == 0 && IsMouse(TouchPhase.Began);

    public static bool IsMouseReleased(int button) => !mIsUsedUp && button == 0 && IsMouse(TouchPhase.Ended);

    /// <summary>By the names of <see cref="Buttons"/>, else by the key's own; "MouseLeft" is mouse button 0. Unknown names answer false.</summary>
    public static bool IsButtonHeld(string name) => name == MouseLeft ? IsMouseHeld(0) : IsButton(name, KeyState.Held);

    public static bool IsButtonPressed(string name) =>
        name == MouseLeft ? IsMousePressed(0) : IsButton(name, KeyState.Pressed);

    public static bool IsButtonReleased(string name) =>
        name == MouseLeft ? IsMouseReleased(0) : IsButton(name, KeyState.Released);

    /// <summary>-1 to 1; unknown names answer 0.</summary>
    public static float GetAxis(string name)
    {
        if (mIsUsedUp)
            return 0;
        if (!Axes.TryGetValue(name, out var keys))
        {
            var moved = Player.Touch?.Delta ?? default;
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

    /// <summary>Named buttons; the game sets the table.</summary>
    public static Dictionary<string, KeyCode[]> Buttons { get; } = [];

    /// <summary>Named axes: the keys for -1 and those for 1.</summary>
    public static Dictionary<string, (KeyCode[] Less, KeyCode[] More)> Axes { get; } = [];

    /// <summary>Silences buttons, keys and axes for the rest of the tick, never the list of touches.</summary>
    public static void UseUp() => mIsUsedUp = true;

    // What the window or a script reports; it counts from the next tick on. The mouse is finger -1.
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

    /// <summary>Where the mouse was when the wheel turned.</summary>
    internal static Vector2 WheelPosition { get; private set; }

    /// <summary>Keys, with their repetitions, and texts of this tick in their order, for the field that is being edited.</summary>
    internal static List<KeyStroke> Strokes => Keys.Strokes;

    /// <summary>Held, whoever owns the keys.</summary>
    internal static bool IsDown(KeyCode key) => Keys.IsDown(key);

    private const string MouseLeft = "MouseLeft";

    /// <summary>Whether a finger only rests on the screen while another one plays.</summary>
    public static bool IsResting(int touch) => Player.IsResting(touch);

    internal static void BeginTick()
    {
        mIsUsedUp = false;
        Keys.BeginTick();
        Fingers.BeginTick(Keys.IsDown(KeyCode.LeftAlt) || Keys.IsDown(KeyCode.RightAlt));
        Player.Follow(Fingers.All);
        if (Player.Touch is { } touch)
            PointerPosition = touch.Position;
        Wheel = mReportedWheel;
        WheelPosition = mReportedWheelPosition;
        mReportedWheel = default;
        Acceleration = mReportedAcceleration;
    }

    /// <summary>Whether the finger that plays the mouse's part began, is held (asked as Stationary) or was lifted.</summary>
    private static bool IsMouse(TouchPhase asked) =>
        Player.Touch is { Phase: var phase }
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
        return Buttons.TryGetValue(name, out var keys) ? Keys.IsAny(keys, state) : Keys.Is(KeyBoard.Named(name), state);
    }
}
