namespace DEZidaz;

/// <summary>Table of the game's named inputs, registered once at startup. While enabled, it displays them for developers.</summary>
public class InputManager : Component
{
    public List<ZVInputInfo> _Input;

    protected override void OnCreate()
    {
        Enabled = false;
        if (ZVInput.pInstance.pIsReady)
            return;
        foreach (var info in _Input)
            Register(info);
        ZVInput.pInstance.SetState(InputState.READY);
    }

    /// <summary>Displays the current values. A tap on an input also lists its sources.</summary>
    protected override void Update()
    {
        foreach (var info in _Input)
        {
            if (ZVInput.pInstance.GetInputForString(info._Name) is not { } input)
                continue;
            if (DeveloperView.Button(FormattableString.Invariant($"{info._Name} {input._Value:0.##}")))
                info._Draw = !info._Draw;
            if (!info._Draw)
                continue;
            foreach (var source in input.pModifiers)
            {
                var name =
                    source._KeyCode != KeyCode.None ? source._KeyCode.ToString() : source._KeyName + source._ButtonName;
                DeveloperView.Label(
                    FormattableString.Invariant(
                        $"    {source._Type} {name}: {source._MinVal} to {source._MaxVal}, {source._Step} a second"
                    )
                );
            }
        }
    }

    private static void Register(ZVInputInfo info)
    {
        ZVInput.AddInput(info._Name, 0);
        ZVInput.AddScenes(info._Scenes);
        ZVInput.AddPlatforms(info._Platforms);
        foreach (var key in info._Keys)
        {
            RegisterKey(key._Key, key._KeyName, key._Values, info._Axis);
            RegisterKey(key._AltKey, key._AltKeyName, key._Values, info._Axis);
        }
        if (info._Joystick is { _Position: not JoystickPosition.NONE } stick)
            ZVInput.AddModifier(
                stick._Values._Min,
                stick._Values._Max,
                info._Axis,
                stick._Position,
                stick._Values._Step,
                stick._ResourcesPath,
                stick._PrefabName
            );
        foreach (var touch in info._Touches)
            if (touch._Touches.Length > 0)
                ZVInput.AddModifier(
                    touch._Values._Min,
                    touch._Values._Max,
                    InputType.TOUCH,
                    KeyCode.None,
                    Axis.NONE,
                    (TouchID)ZVInput.CreateTouchIdFromEnum(touch._Touches),
                    touch._Values._Step
                );
        foreach (var axis in info._MouseAccelerometer)
            if (axis._Type is InputType.MOUSE or InputType.ACCELEROMETER)
                ZVInput.AddModifier(
                    axis._Name,
                    axis._Values._Min,
                    axis._Values._Max,
                    axis._Type,
                    info._Axis,
                    axis._Values._Step
                );
        foreach (var buttons in info._UIButton)
            RegisterButtons(buttons);
    }

    private static void RegisterKey(KeyCode key, string name, Values values, Axis axis)
    {
        if (key != KeyCode.None)
            ZVInput.AddModifier(values._Min, values._Max, InputType.KEYBOARD, key, axis, TouchID.NONE, values._Step);
        if (name.Length > 0)
            ZVInput.AddModifier(values._Min, values._Max, name, axis, values._Step);
    }

    private static void RegisterButtons(UIButtonConfig buttons)
    {
        var values = buttons._Values;
        if (buttons._Interface != null)
            foreach (var name in buttons._ButtonName)
                ZVInput.AddModifier(values._Min, values._Max, buttons._Interface, name, values._Step);
        if (buttons._InterfaceName.Length > 0)
            foreach (var name in buttons._ButtonName)
                ZVInput.AddModifier(values._Min, values._Max, buttons._InterfaceName, name, values._Step);
    }
}
