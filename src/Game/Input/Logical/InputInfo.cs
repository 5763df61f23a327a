namespace DEZidaz;

/// <summary>One source of a named input: what it is, its range and how fast it moves.</summary>
public class InputInfo
{
    public float _MinVal;
    public float _MaxVal;

    /// <summary>Change a second of keys and buttons; how fast gestures blend in.</summary>
    public float _Step;
    public InputType _Type;
    public Axis _Axis;
    public TouchID _TouchEvents;
    public JoystickPosition _Joystick;
    public string _JoystickPath = "";
    public string _JoystickPrefabName = "";
    public KeyCode _KeyCode;
    public string _KeyName = "";

    /// <summary>The screen that holds the button, until it is found.</summary>
    public string _UIButtonString = "";
    public UIButtons? _UIButtons;

    /// <summary>A button's object, or an axis of the platform.</summary>
    public string _ButtonName = "";

    public InputInfo(float minVal, float maxVal, InputType type, KeyCode keyCode, Axis axis, TouchID touchIDs, float step)
    {
        (_MinVal, _MaxVal, _Type, _KeyCode, _Axis, _TouchEvents, _Step) = (minVal, maxVal, type, keyCode, axis, touchIDs, step);
        CreateProcessor();
    }

    public InputInfo(float minVal, float maxVal, InputType type, string keyName, Axis axis, float step)
    {
        (_MinVal, _MaxVal, _Type, _KeyName, _Axis, _Step) = (minVal, maxVal, type, keyName, axis, step);
        CreateProcessor();
    }

    public InputInfo(float minVal, float maxVal, JoystickPosition joystickPosition, Axis axis, float step, string assetPath, string assetName)
    {
        (_MinVal, _MaxVal, _Type, _Joystick, _Axis) = (minVal, maxVal, InputType.JOYSTICK, joystickPosition, axis);
        (_JoystickPath, _JoystickPrefabName) = (assetPath, assetName);
        CreateProcessor();
    }

    public InputInfo(float minVal, float maxVal, UIButtons? uiButtons, string buttonName, float step)
    {
        (_MinVal, _MaxVal, _Type, _UIButtons, _ButtonName, _Step) = (minVal, maxVal, InputType.BUTTONS, uiButtons, buttonName, step);
        if (uiButtons != null) uiButtons.AddButtonForCheck(buttonName);
        CreateProcessor();
    }

    public InputInfo(float minVal, float maxVal, string uiName, string buttonName, float step)
    {
        (_MinVal, _MaxVal, _Type, _UIButtonString, _ButtonName, _Step) = (minVal, maxVal, InputType.BUTTONS, uiName, buttonName, step);
        CreateProcessor();
    }

    public InputInfo(float minVal, float maxVal, InputType type, Axis axis, string name, float step)
    {
        (_MinVal, _MaxVal, _Type, _Axis, _ButtonName) = (minVal, maxVal, type, axis, name);
        CreateProcessor();
    }

    /// <summary>Null for a kind that gives nothing by itself.</summary>
    public InputProcessor? pProcessor { get; private set; }

    public void CreateProcessor() => pProcessor = _Type switch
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
