/*
 * Creates on-screen joysticks and switches their visibility together with the registered inputs.
 * CreateJoystick queues the position and sets the state to LOADING, and each finished load ends in
 * AddJoystick, which takes the oldest position off the queue. Once the queue is empty, the state
 * becomes READY and the inputs can be validated. ReplaceLostJoysticks, run from LateUpdate,
 * requests joysticks again when entries of the list have become null.
 */
namespace DEZidaz;

/// <summary>On-screen joysticks and buttons: created when an input needs them, and shown and hidden together.</summary>
public partial class ZVInput
{
    private readonly List<UIJoystick> mJoystickList = [];

    // Positions whose joystick is still loading, in the order of the requests.
    private readonly List<JoystickPosition> mJoystickDownloadIDs = [];
    private bool mHideJoystickOnCreation = true;
    private bool mForceHide;

    public bool pAreInputsHidden { get; private set; } = true;

    /// <summary>Keeps all on-screen inputs hidden, even if other code shows them.</summary>
    public static bool pForceHide
    {
        // Only stores the flag, so inputs that are already visible stay so until the next
        // ShowInputs call.
        set => pInstance.mForceHide = value;
    }

    public static bool pHideJoystickOnCreation
    {
        get => pInstance.mHideJoystickOnCreation;
        set => pInstance.mHideJoystickOnCreation = value;
    }

    public void ShowInputs(bool inShow)
    {
        // The forced hide wins: with it set, ShowInputs(true) gives false here and
        // pAreInputsHidden becomes true.
        var show = inShow && !mForceHide;
        pAreInputsHidden = !show;
        if (Platform.IsMobile())
            foreach (var joystick in mJoystickList)
                if (joystick != null)
                    joystick.pVisible = show;
        foreach (var input in mRegInputs)
            input.ShowInput(show);
    }

    public static UIJoystick? GetJoystick(JoystickPosition position)
    {
        // Called every tick, so it avoids the allocation of a lambda.
        foreach (var joystick in pInstance.mJoystickList)
            if (joystick != null && joystick.pPos == position)
                return joystick;
        return null;
    }

    public static void ShowJoystick(JoystickPosition position, bool inShow)
    {
        if (GetJoystick(position) is { } joystick)
            joystick.pVisible = inShow;
    }

    public static Vector2 GetJoystickVal(JoystickPosition position) =>
        GetJoystick(position) is { } joystick ? joystick._Position : default;

    public bool IsJoystickPresent(JoystickPosition position) => GetJoystick(position) is not null;

    public void CreateJoystick(JoystickPosition position, string assetPath, string assetName)
    {
        // A second request for a position that is still loading is dropped, so several modifiers
        // can share one joystick.
        if (mJoystickDownloadIDs.Contains(position))
            return;
        mState = InputState.LOADING;
        // Queued before the load starts, because a joystick found in the stage or in the resources
        // reaches AddJoystick within this call, and that reads entry 0.
        mJoystickDownloadIDs.Add(position);
        if (Stage.Find(assetName) is { } present)
            AddJoystick(present);
        else if (assetPath.Length == 0)
            AddJoystick(ResourceManager.LoadAssetFromResources<Template>(assetName));
        else
            ResourceManager.LoadAssetFromBundle(
                assetPath,
                assetName,
                Loaded<Template>.Then(joystick => OnJoystickLoaded(assetPath, joystick)),
                typeof(Template)
            );
    }

    private void OnJoystickLoaded(string archive, Template? joystick)
    {
        // A failed load has no archive to keep, but still goes on to AddJoystick so that its
        // position leaves the queue.
        if (joystick != null)
            ResourceManager.SetDontDestroy(archive, true);
        AddJoystick(joystick);
    }

    private void AddJoystick(Template? template) => AddJoystick(template == null ? null : template.Copy());

    /// <summary>Assigns a loaded joystick to the position that was requested first.</summary>
    private void AddJoystick(SceneObject? loaded)
    {
        if (loaded != null && loaded.Get<UIJoystick>() is { } joystick)
        {
            joystick.pPos = mJoystickDownloadIDs[0];
            mJoystickList.Add(joystick);
            joystick.pVisible = !mHideJoystickOnCreation;
        }
        else
        {
            Log.Error(" @@ Joystick load failed !!!");
        }
        // Done after a failure too. Otherwise the queue would never empty and the state would stay
        // at LOADING, which SetState can't change.
        mJoystickDownloadIDs.RemoveAt(0);
        if (mJoystickDownloadIDs.Count > 0)
            return;
        mState = InputState.READY;
        // During a level load, validation is left to Update, which calls SetState when the load is
        // over.
        if (!ResourceManager.pLevelLoading)
            ValidateInputs();
    }

    private void ReplaceLostJoysticks()
    {
        if (mJoystickDownloadIDs.Count > 0 || !mJoystickList.Exists(joystick => joystick == null))
            return;
        mJoystickList.RemoveAll(joystick => joystick == null);
        // The modifiers are copied to an array first, since a joystick that is created at once can
        // run ValidateInputs on the same inputs during the loop.
        foreach (
            var modifier in mRegInputs
                .SelectMany(input => input.pModifiers)
                .Where(modifier => modifier._Type == InputType.JOYSTICK)
                .ToArray()
        )
            if (!IsJoystickPresent(modifier._Joystick))
                CreateJoystick(modifier._Joystick, modifier._JoystickPath, modifier._JoystickPrefabName);
    }
}
