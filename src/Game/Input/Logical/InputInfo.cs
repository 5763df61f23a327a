/*
 * Describes one source of a GameInput and holds the reader that polls it. The public constructors
 * fill in what their kind of source needs, after the private one has set the shared fields and
 * created the reader from the type. The reader keeps a reference to this object and takes its
 * settings from here when polled. Clear ends the use of a source, since a touch reader stays
 * subscribed to events until then.
 */
namespace DEZidaz;

/// <summary>Source of a named input: its type, range and speed.</summary>
public class InputInfo
{
    /// <summary>
    /// May exceed _MaxVal: GameInput.SetValue sorts the two, and SetValueFromAxis then reverses the
    /// axis, so that with 1 and -1 a reading of 1 becomes -1.
    /// </summary>
    public float _MinVal;
    public float _MaxVal;

    /// <summary>Change per second for keys and buttons; blending speed for gestures.</summary>
    public float _Step;
    /// <summary>
    /// Must be a single flag to get a reader: a combination such as KEYBOARD | MOUSE, 3, matches no
    /// case in CreateProcessor, and GameInput skips sources without a reader.
    /// </summary>
    public InputType _Type;
    public Axis _Axis;
    public TouchID _TouchEvents;
    public JoystickPosition _Joystick;
    public string _JoystickPath = "";
    public string _JoystickPrefabName = "";
    public KeyCode _KeyCode;
    public string _KeyName = "";

    /// <summary>Name of the screen that contains the button, for looking it up.</summary>
    public string _UIButtonString = "";
    public UIButtons? _UIButtons;

    /// <summary>Name of an on-screen button or of a platform axis.</summary>
    public string _ButtonName = "";

    public InputInfo(
        float minVal,
        float maxVal,
        InputType type,
        KeyCode keyCode,
        Axis axis,
        TouchID touchIDs,
        float step
    )
        : this(minVal, maxVal, type, axis, step)
    {
        _KeyCode = keyCode;
        _TouchEvents = touchIDs;
    }

    public InputInfo(float minVal, float maxVal, InputType type, string keyName, Axis axis, float step)
        : this(minVal, maxVal, type, axis, step) => _KeyName = keyName;

    public InputInfo(
        float minVal,
        float maxVal,
        JoystickPosition joystickPosition,
        Axis axis,
        float step,
        string assetPath,
        string assetName
    )
        : this(minVal, maxVal, InputType.JOYSTICK, axis, 0)
    {
        _Joystick = joystickPosition;
        _JoystickPath = assetPath;
        _JoystickPrefabName = assetName;
    }

    public InputInfo(float minVal, float maxVal, UIButtons? uiButtons, string buttonName, float step)
        : this(minVal, maxVal, InputType.BUTTONS, default, step)
    {
        _UIButtons = uiButtons;
        _ButtonName = buttonName;
        if (uiButtons != null)
            uiButtons.AddButtonForCheck(buttonName);
    }

    public InputInfo(float minVal, float maxVal, string uiName, string buttonName, float step)
        : this(minVal, maxVal, InputType.BUTTONS, default, step)
    {
        _UIButtonString = uiName;
        _ButtonName = buttonName;
    }

    /// <summary>
    /// Leaves _Step at 0, because the readers of axes and tilt set the value from the current
    /// reading instead of advancing it over time.
    /// </summary>
    public InputInfo(float minVal, float maxVal, InputType type, Axis axis, string name, float step)
        : this(minVal, maxVal, type, axis, 0) => _ButtonName = name;

    private InputInfo(float minVal, float maxVal, InputType type, Axis axis, float step)
    {
        _MinVal = minVal;
        _MaxVal = maxVal;
        _Type = type;
        _Axis = axis;
        _Step = step;
        // Runs before the public constructor's body, so a reader's constructor must not read the
        // key, button or gesture fields, which aren't set yet.
        CreateProcessor();
    }

    /// <summary>Reader for the type of source; null for types without one.</summary>
    public InputProcessor? pProcessor { get; private set; }

    public void CreateProcessor() =>
        pProcessor = _Type switch
        {
            InputType.KEYBOARD => new KeyboardProcessor(this),
            InputType.MOUSE => new AxisProcessor(this),
            InputType.JOYSTICK => new JoystickProcessor(this),
            InputType.TOUCH => new TouchProcessor(this),
            InputType.BUTTONS => new UIButtonProcessor(this),
            InputType.ACCELEROMETER => new AccelerometerProcessor(this),
            _ => null,
        };

    public void Clear()
    {
        _UIButtons = null;
        (pProcessor as TouchProcessor)?.StopListening();
    }
}
