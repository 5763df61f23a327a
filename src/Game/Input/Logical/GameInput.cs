namespace DEZidaz;

/// <summary>
/// Named input with a value and the state of a button, both set by its first active source. Types of sources can be disabled by scenes, by
/// the platform and by the game.
/// </summary>
public class GameInput
{
    private const uint LOG_MASK = 31;

    public int _Idx = -1;
    public float _DefaultValue;
    public string _Name = "";
    public float _Value;

    private InputType mDisabledInputType;
    private InputType mPlatformExclusions;
    private bool mIsExclusionGroupType = true;

    // Names in lower case, each followed by a comma. A scene is listed if its name occurs anywhere in this text.
    private string mScenesInGroup = "";

    public GameInput(int inId, float defaultValue)
    {
        _Idx = inId;
        _DefaultValue = defaultValue;
    }

    public GameInput(string name, float defaultValue)
    {
        _Name = name;
        _DefaultValue = defaultValue;
    }

    public List<InputInfo> pModifiers { get; } = [];

    /// <summary>Adds a source of any type, with a key and gestures.</summary>
    public void AddModifier(
        float minVal,
        float maxVal,
        InputType type,
        KeyCode keyCode,
        Axis axis,
        TouchID touchIDs,
        float step
    ) => pModifiers.Add(new InputInfo(minVal, maxVal, type, keyCode, axis, touchIDs, step));

    /// <summary>Adds a key by its name.</summary>
    public void AddModifier(float minVal, float maxVal, InputType type, string keyName, Axis axis, float step) =>
        pModifiers.Add(new InputInfo(minVal, maxVal, type, keyName, axis, step));

    public void AddModifier(
        float minVal,
        float maxVal,
        JoystickPosition joystickPosition,
        Axis axis,
        float step,
        string assetPath,
        string assetName
    ) => pModifiers.Add(new InputInfo(minVal, maxVal, joystickPosition, axis, step, assetPath, assetName));

    public void AddModifier(float minVal, float maxVal, UIButtons uiButtons, string buttonName, float step) =>
        pModifiers.Add(new InputInfo(minVal, maxVal, uiButtons, buttonName, step));

    /// <summary>Adds an on-screen button, whose screen is looked up by name until it exists.</summary>
    public void AddModifier(float minVal, float maxVal, string uiName, string buttonName, float step) =>
        pModifiers.Add(new InputInfo(minVal, maxVal, uiName, buttonName, step));

    /// <summary>Adds a named axis of the platform, or the tilt of the device.</summary>
    public void AddModifier(float minVal, float maxVal, InputType type, Axis axis, string name, float step) =>
        pModifiers.Add(new InputInfo(minVal, maxVal, type, axis, name, step));

    public void Update()
    {
        foreach (var modifier in pModifiers)
            if (IsEnabled(modifier) && modifier.pProcessor!.Update(this))
                return;
        _Value = 0;
    }

    public void LateUpdate()
    {
        foreach (var modifier in pModifiers)
            modifier.pProcessor?.LateUpdate(this);
    }

    public bool IsPressed()
    {
        foreach (var modifier in pModifiers)
            if (IsEnabled(modifier) && modifier.pProcessor!.IsPressed())
                return true;
        return false;
    }

    public bool IsDown()
    {
        foreach (var modifier in pModifiers)
            if (IsEnabled(modifier) && modifier.pProcessor!.IsDown())
                return true;
        return false;
    }

    /// <summary>True if a source was released in this tick. The value is reset unless that is the first source.</summary>
    public bool IsUp()
    {
        foreach (var modifier in pModifiers)
        {
            if (!IsEnabled(modifier))
                continue;
            if (modifier.pProcessor!.IsUp())
                return true;
            _Value = 0;
        }
        return false;
    }

    public float GetValue() => _Value;

    public void Calibrate()
    {
        foreach (var modifier in pModifiers)
            if (IsEnabled(modifier))
                modifier.pProcessor!.Calibrate();
    }

    /// <summary>Advances the value at the source's speed, within its range.</summary>
    public void SetValue(InputInfo inputInfo)
    {
        var low = Math.Min(inputInfo._MinVal, inputInfo._MaxVal);
        var high = Math.Max(inputInfo._MinVal, inputInfo._MaxVal);
        _Value = Math.Clamp(_Value + Clock.Delta * inputInfo._Step, low, high);
    }

    /// <summary>Converts an axis value, from -1 to 1, to the source's range.</summary>
    public void SetValueFromAxis(Vector3 axisVal, InputInfo inputInfo)
    {
        var values =
            new Vector3(inputInfo._MinVal) + (axisVal + Vector3.One) * .5f * (inputInfo._MaxVal - inputInfo._MinVal);
        _Value = inputInfo._Axis switch
        {
            Axis.HORIZONTAL => values.X,
            Axis.HORIZONTAL_POSITIVE when values.X > 0 => values.X,
            Axis.HORIZONTAL_NEGATIVE when values.X < 0 => values.X,
            Axis.VERTICAL => values.Y,
            Axis.VERTICAL_POSITIVE when values.Y > 0 => values.Y,
            Axis.VERTICAL_NEGATIVE when values.Y < 0 => values.Y,
            Axis.DEPTH => values.Z,
            _ => _Value,
        };
    }

    public void SetValueFromAxisForJoystick(Vector3 axisVal, InputInfo inputInfo)
    {
        axisVal.X = Math.Clamp(axisVal.X, inputInfo._MinVal, inputInfo._MaxVal);
        axisVal.Y = Math.Clamp(axisVal.Y, inputInfo._MinVal, inputInfo._MaxVal);
        SetValueFromAxis(axisVal, inputInfo);
    }

    public bool GetInputTypeState(InputType type) => (mDisabledInputType & type) == 0;

    public bool PlatformIncludesInputType(InputType type) => (mPlatformExclusions & type) == 0;

    /// <summary>Enables a type of source, unless the scene or the platform excludes it.</summary>
    public void EnableInputType(InputType type)
    {
        var level = ResourceManager.pCurrentLevel;
        if (mScenesInGroup.Length > 0 && IsListed(level) == mIsExclusionGroupType)
        {
            ZVDebug.LogFastM(
                LOG_MASK,
                " >>> ",
                level,
                mIsExclusionGroupType ? " excludes " : " doesn't include ",
                _Name,
                " <<<"
            );
            return;
        }
        if (type == InputType.ALL || PlatformIncludesInputType(type))
        {
            mDisabledInputType = mPlatformExclusions | mDisabledInputType & ~type;
            if (GetInputTypeState(InputType.BUTTONS))
                SetUIButtonVisibility(true);
            return;
        }
        DisableInputType(type);
        ZVDebug.LogFastM(LOG_MASK, " >>> ", Platform.pPlatformID, " platform doesn't include ", _Name, " <<<");
    }

    public void DisableInputType(InputType type)
    {
        mDisabledInputType |= type | mPlatformExclusions;
        if (!GetInputTypeState(InputType.BUTTONS))
            SetUIButtonVisibility(false);
    }

    /// <summary>Returns the reader of the first source of a type, or null.</summary>
    public InputProcessor? FindProcessor(InputType type) =>
        pModifiers.Find(modifier => modifier._Type == type)?.pProcessor;

    public InputInfo? GetInputOfType(InputType type) => pModifiers.FindLast(modifier => modifier._Type == type);

    /// <summary>Shows or hides the on-screen buttons themselves.</summary>
    public void SetUIButtonVisibility(bool show)
    {
        foreach (var modifier in pModifiers)
            if (
                modifier._Type == InputType.BUTTONS
                && Stage.Find(modifier._ButtonName) is { } found
                && found.Get<UIButton>() is { } button
            )
                button.pVisible = show;
    }

    /// <summary>Shows or hides the screens that contain the on-screen buttons.</summary>
    public void ShowInput(bool show)
    {
        foreach (var modifier in pModifiers)
            if (modifier._Type == InputType.BUTTONS && modifier._UIButtons != null)
                modifier._UIButtons.pVisible = show;
    }

    public void Clear()
    {
        foreach (var modifier in pModifiers)
            modifier.Clear();
        pModifiers.Clear();
    }

    internal void SetScenes(SceneConfig scenes)
    {
        mIsExclusionGroupType = scenes._GroupType == GroupType.EXCLUDE;
        mScenesInGroup += string.Concat(scenes._Scenes.Select(name => name.ToLowerInvariant() + ","));
    }

    internal void SetPlatforms(PlatformConfig platforms)
    {
        var includes = platforms._GroupType == GroupType.INCLUDE;
        mPlatformExclusions = includes ? InputType.ALL : InputType.NONE;
        foreach (var entry in platforms._InputTypePlatformMap)
        {
            if (!entry._Platforms.Contains(Platform.pPlatformID))
                continue;
            if (includes)
                mPlatformExclusions &= ~entry._InputType;
            else
                mPlatformExclusions |= entry._InputType;
        }
    }

    /// <summary>Enables or disables the sources for a scene. Those that the platform excludes are always disabled.</summary>
    internal void Validate(string level)
    {
        if (mScenesInGroup.Length > 0)
        {
            if (IsListed(level) != mIsExclusionGroupType)
                EnableInputType(InputType.ALL);
            else
                DisableInputType(InputType.ALL);
        }
        if (mPlatformExclusions != InputType.NONE)
            DisableInputType(mPlatformExclusions);
    }

    private bool IsListed(string level) => mScenesInGroup.Contains(level.ToLowerInvariant(), StringComparison.Ordinal);

    private bool IsEnabled(InputInfo modifier) =>
        modifier.pProcessor != null && (mDisabledInputType & modifier._Type) == 0;
}
