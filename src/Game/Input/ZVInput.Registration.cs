/*
 * Builds the list of named inputs through a sequence of static calls. AddInput comes first: it
 * creates the input and keeps it in mLastAddedInput, which AddScenes, AddPlatforms and the
 * AddModifier overloads then configure. A modifier without such an input is logged and dropped,
 * because LastInput returns null. Remove and ClearAll clear the inputs before taking them off the
 * list.
 */
namespace DEZidaz;

/// <summary>Registration of named inputs. Calls after <see cref="AddInput"/> apply to the input that was added last.</summary>
public partial class ZVInput
{
    private GameInput? mLastAddedInput;

    /// <summary>Adds an input, which replaces any earlier one of the same name.</summary>
    public static void AddInput(string strId, float defaultVal)
    {
        var manager = pInstance;
        // One input per name must remain, because GetInputForString returns the first match and
        // would never reach a later duplicate.
        if (manager.GetInputForString(strId) is { } known)
        {
            known.Clear();
            manager.mRegInputs.Remove(known);
            Log.Warn($"@@@ Input {strId} is already defined! Clearing old one. ");
        }
        manager.mLastAddedInput = new GameInput(strId, defaultVal);
        manager.mRegInputs.Add(manager.mLastAddedInput);
    }

    /// <summary>
    /// Without an added input this does nothing and, unlike the modifiers, logs nothing.
    /// </summary>
    public static void AddScenes(SceneConfig sceneConfig) => pInstance.mLastAddedInput?.SetScenes(sceneConfig);

    public static void AddPlatforms(PlatformConfig platforms) => pInstance.mLastAddedInput?.SetPlatforms(platforms);

    public static void AddModifier(
        float minVal,
        float maxVal,
        InputType inputType,
        KeyCode keyCode,
        Axis axis,
        TouchID touchIds,
        float step
    ) => LastInput?.AddModifier(minVal, maxVal, inputType, keyCode, axis, touchIds, step);

    public static void AddModifier(float minVal, float maxVal, string keyName, Axis axis, float step) =>
        LastInput?.AddModifier(minVal, maxVal, InputType.KEYBOARD, keyName, axis, step);

    /// <summary>Adds an on-screen joystick, which is created unless there is one at that position.</summary>
    public static void AddModifier(
        float minVal,
        float maxVal,
        Axis axis,
        JoystickPosition joystickPosition,
        float step,
        string assetPath,
        string assetName
    )
    {
        // On other platforms neither the joystick nor its modifier is added, so the input depends
        // on its other modifiers there.
        if (!Platform.IsMobile() && !Platform.IsEditor())
            return;
        // A joystick already at this position is reused, even if the asset differs. The modifier
        // still gets the path and name, since ReplaceLostJoysticks creates a lost joystick from
        // the values of its modifier.
        if (!pInstance.IsJoystickPresent(joystickPosition))
            pInstance.CreateJoystick(joystickPosition, assetPath, assetName);
        LastInput?.AddModifier(minVal, maxVal, joystickPosition, axis, step, assetPath, assetName);
    }

    public static void AddModifier(float minVal, float maxVal, UIButtons ui, string buttonName, float step) =>
        LastInput?.AddModifier(minVal, maxVal, ui, buttonName, step);

    public static void AddModifier(float minVal, float maxVal, string uiName, string buttonName, float step) =>
        LastInput?.AddModifier(minVal, maxVal, uiName, buttonName, step);

    public static void AddModifier(
        string name,
        float minVal,
        float maxVal,
        InputType inputType,
        Axis axis,
        float step
    ) => LastInput?.AddModifier(minVal, maxVal, inputType, axis, name, step);

    /// <summary>
    /// Joins the flags with a bitwise OR: values 1 and 4 give 5, a repeated value changes nothing,
    /// and no arguments give 0.
    /// </summary>
    public static int CreateInputType(params InputType[] args) => args.Aggregate(0, (bits, type) => bits | (int)type);

    public static int CreateAxisFromEnum(params Axis[] args) => args.Aggregate(0, (bits, axis) => bits | (int)axis);

    public static int CreateTouchIdFromEnum(params TouchID[] args) =>
        args.Aggregate(0, (bits, touch) => bits | (int)touch);

    /// <summary>
    /// The argument is an ID, matched against _Idx. If no input has it, the list stays as it is and
    /// the result is false.
    /// </summary>
    public static bool Remove(int index)
    {
        if (pInstance.GetInputForID(index) is not { } input)
            return false;
        input.Clear();
        return pInstance.mRegInputs.Remove(input);
    }

    public static void ClearAll()
    {
        foreach (var input in pInstance.mRegInputs)
            input.Clear();
        pInstance.mRegInputs.Clear();
    }

    private static GameInput? LastInput
    {
        get
        {
            if (pInstance.mLastAddedInput == null)
                Log.Error("===================== Assert mLastAddedInput not good ====================");
            return pInstance.mLastAddedInput;
        }
    }
}
