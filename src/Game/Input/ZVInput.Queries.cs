/*
 * Answers polling code with the state of named inputs, keys, mouse and touches. The static queries
 * of named inputs go through ByName or ById to pInstance, which creates the manager on demand, and
 * a missing input gives false or 0. The GetButton group asks the device instead when no input has
 * the name. Mouse button queries also respect ResetInputAxes, which on mobile marks the current
 * tick as used up.
 */
namespace DEZidaz;

/// <summary>Queries of the input state: named inputs first, then the keys and axes of the device.</summary>
public partial class ZVInput
{
    /// <summary>
    /// Tick of the last ResetInputAxes call on mobile. Being compared with Clock.Tick, the mark
    /// lapses by itself in the next tick.
    /// </summary>
    private static int mResetInputAxesFrameCount;

    // Both are called every tick, so they avoid the allocation of a lambda.
    public GameInput? GetInputForString(string inputName)
    {
        // Case is ignored, so "Jump" also finds "jump". AddInput uses the same lookup to detect an
        // earlier input of the same name.
        foreach (var input in mRegInputs)
            if (input._Name.Equals(inputName, StringComparison.OrdinalIgnoreCase))
                return input;
        return null;
    }

    /// <summary>
    /// Matches the _Idx of the input, not its place in the list. GetIndex gets the place from the
    /// ID, or -1 if there is none.
    /// </summary>
    public GameInput? GetInputForID(int inputID)
    {
        foreach (var input in mRegInputs)
            if (input._Idx == inputID)
                return input;
        return null;
    }

    public int GetIndex(int inputID) => mRegInputs.FindIndex(input => input._Idx == inputID);

    /// <summary>
    /// The argument is compared with _Idx, so a result of GetIndex doesn't belong here.
    /// </summary>
    public GameInput? GetInputAtIdx(int index) => GetInputForID(index);

    public static bool IsPressed(int index) => ById(index)?.IsPressed() ?? false;

    public static bool IsPressed(string inputName) => ByName(inputName)?.IsPressed() ?? false;

    public static bool IsUp(int index) => ById(index)?.IsUp() ?? false;

    public static bool IsDown(int index) => ById(index)?.IsDown() ?? false;

    public static float GetValue(int index) => ById(index)?.GetValue() ?? 0;

    public static float GetValue(string inputName) => ByName(inputName)?.GetValue() ?? 0;

    public static float GetAxis(string inAxisName) => GetValue(inAxisName);

    public bool GetInputTypeState(string inputName, InputType inputType) =>
        GetInputForString(inputName)?.GetInputTypeState(inputType) ?? false;

    /// <summary>
    /// An unknown name is ignored without a log entry.
    /// </summary>
    public void EnableInputType(string inputName, InputType inputType, bool enable)
    {
        if (GetInputForString(inputName) is not { } input)
            return;
        if (enable)
            input.EnableInputType(inputType);
        else
            input.DisableInputType(inputType);
    }

    /// <summary>
    /// The device is asked only when the lookup gives null. A registered input that isn't pressed
    /// returns false, and that answer stands even if the device has a held button of the same name.
    /// </summary>
    public static bool GetButton(string buttonName) =>
        ByName(buttonName)?.IsPressed() ?? Inputs.IsButtonHeld(buttonName);

    public static bool GetButtonDown(string buttonName) =>
        ByName(buttonName)?.IsDown() ?? Inputs.IsButtonPressed(buttonName);

    public static bool GetButtonUp(string buttonName) =>
        ByName(buttonName)?.IsUp() ?? Inputs.IsButtonReleased(buttonName);

    public static bool GetKey(string name) => GetButton(name);

    public static bool GetKeyDown(string name) => GetButtonDown(name);

    public static bool GetKeyUp(string name) => GetButtonUp(name);

    public static bool GetKey(KeyCode keyCode) => Inputs.IsHeld(keyCode);

    public static bool GetKeyDown(KeyCode keyCode) => Inputs.IsPressed(keyCode);

    public static bool GetKeyUp(KeyCode keyCode) => Inputs.IsReleased(keyCode);

    /// <summary>
    /// Bypasses the named inputs, while GetAxis reads only those and gives 0 for an unknown name.
    /// </summary>
    public static float GetAxisRaw(string inAxisName) => Inputs.GetAxis(inAxisName);

    public static bool GetMouseButton(int inButton) => !IsUsedUp && Inputs.IsMouseHeld(inButton);

    public static bool GetMouseButtonDown(int inButton) => !IsUsedUp && Inputs.IsMousePressed(inButton);

    public static bool GetMouseButtonUp(int inButton) => !IsUsedUp && Inputs.IsMouseReleased(inButton);

    /// <summary>Hides the presses of this tick from all code that queries them afterward.</summary>
    public static void ResetInputAxes()
    {
        // If this runs at tick 120, the three mouse button queries return false for the rest of
        // tick 120 and read the device again at 121. Code that asked earlier in the tick has
        // already seen the press.
        if (Platform.IsMobile())
            mResetInputAxesFrameCount = Clock.Tick;
        Inputs.UseUp();
    }

    public static bool anyKey => Inputs.AnyHeld;
    public static string inputString => Inputs.TypedText;
    public static string compositionString => Inputs.ComposedText;
    public static CompositionMode imeCompositionMode
    {
        get => Inputs.CompositionMode;
        set => Inputs.CompositionMode = value;
    }
    public static Vector2 compositionCursorPos
    {
        get => Inputs.CompositionPlace;
        set => Inputs.CompositionPlace = value;
    }
    public static Vector3 acceleration => Inputs.Acceleration;
    public static DeviceOrientation deviceOrientation => Inputs.Orientation;
    public static bool multiTouchEnabled
    {
        get => Inputs.TakesManyTouches;
        set => Inputs.TakesManyTouches = value;
    }
    public static Vector3 mousePosition => new(Inputs.PointerPosition, 0);
    public static int touchCount => Inputs.Touches.Count;
    /// <summary>
    /// Builds a new array on each call, whereas GetTouch converts a single touch.
    /// </summary>
    public static ZVTouch[] touches => [.. Inputs.Touches.Select(ZVTouch.FromTouch)];

    /// <summary>
    /// Takes a place in the current list, from 0 to touchCount - 1, and throws outside it. For the
    /// number of a finger, use GetTouchByFingerID.
    /// </summary>
    public static ZVTouch GetTouch(int index) => ZVTouch.FromTouch(Inputs.Touches[index]);

    public static ZVTouch? GetTouchByFingerID(int fingerID)
    {
        foreach (var touch in Inputs.Touches)
            if (touch.Number == fingerID)
                return ZVTouch.FromTouch(touch);
        return null;
    }

    /// <summary>Returns the position of a finger: the last touch for -1, the mouse without touches, null if it isn't down.</summary>
    public static Vector3? GetFingerOrMousePos(int fingerID)
    {
        // Must come first, since taking the last touch below would throw on an empty list.
        if (touchCount == 0)
            return mousePosition;
        if (fingerID == -1)
            return new Vector3(Inputs.Touches[^1].Position, 0);
        if (GetTouchByFingerID(fingerID) is { } touch)
            return new Vector3(touch.position, 0);
        // Not an exception, since code that follows a finger calls this every tick, even after its release.
        ZVDebug.LogError($"Cannot get position of invalid finger ID {fingerID}");
        return null;
    }

    /// <summary>
    /// In the editor this is true whatever the mode. Elsewhere it follows pInputMode, which Update
    /// derives from the number of touches when the pointer moves or is pressed.
    /// </summary>
    public static bool IsTouchInput() => Platform.IsEditor() || pInstance.pInputMode != InputMode.MOUSE;

    public void SetCalibration(float x, float y, float z, InputType inputType)
    {
        // Inputs without a processor of this type are skipped.
        foreach (var input in mRegInputs)
            input.FindProcessor(inputType)?.SetCalibration(x, y, z);
    }

    public void CalibrateInput(InputType inputType)
    {
        foreach (var input in mRegInputs)
            input.FindProcessor(inputType)?.Calibrate();
    }

    private static bool IsUsedUp => Platform.IsMobile() && mResetInputAxesFrameCount == Clock.Tick;

    private static GameInput? ByName(string name) => pInstance.GetInputForString(name);

    private static GameInput? ById(int id) => pInstance.GetInputForID(id);
}
