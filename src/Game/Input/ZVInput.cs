namespace DEZidaz;

/// <summary>
/// Central input manager: a list of named inputs, each driven by keys, gestures, on-screen joysticks and buttons. Created on demand, it
/// survives scene changes. The inputs are defined in "PfInputManager".
/// </summary>
[UpdateRank(Rank.Input)]
public partial class ZVInput : ZVBehaviour
{
    private const string ConfigName = "PfInputManager";

    private static ZVInput? mInstance;

    public InputMode pInputMode;

    private readonly List<GameInput> mRegInputs = [];
    private InputState mState;
    private bool mLevelLoading;
    private Vector2 mPrevMousePos;

    static ZVInput() =>
        Stage.Resetting += () =>
        {
            mInstance = null;
            mResetInputAxesFrameCount = 0;
        };

    public static ZVInput pInstance
    {
        get
        {
            Init();
            return mInstance!;
        }
    }

    public bool pIsReady => mState == InputState.READY;

    /// <summary>True if the pointer has moved since the previous tick.</summary>
    public bool pMouseMoved { get; private set; }

    public static void Init()
    {
        if (mInstance != null)
            return;
        var manager = new SceneObject("InputManager");
        manager.Add<ZVInput>();
        manager.Keep();
    }

    /// <summary>Sets the state, unless a joystick is still loading.</summary>
    public void SetState(InputState inputState)
    {
        if (mState != InputState.LOADING)
            mState = inputState;
        if (!ResourceManager.pLevelLoading)
            ValidateInputs();
    }

    /// <summary>Shows or hides the inputs and their values for developers.</summary>
    public void ShowTweak(bool show)
    {
        var config = Stage.Find(ConfigName);
        if (config != null && config.Get<InputManager>() is { } manager)
            manager.Enabled = show;
        else if (show)
            LoadConfig();
    }

    /// <summary>Enables or disables each input for the current scene and platform.</summary>
    public void ValidateInputs()
    {
        if (mState != InputState.READY)
            return;
        foreach (var input in mRegInputs)
            input.Validate(ResourceManager.pCurrentLevel);
    }

    protected override void OnCreate()
    {
        if (Utilities.GivesWay(this, mInstance))
            return;
        mInstance = this;
        mState = InputState.INIT;
        pInputMode = Platform.IsMobile() ? InputMode.TOUCH : InputMode.MOUSE;
        Inputs.Axes["Horizontal"] = ([KeyCode.Left, KeyCode.A], [KeyCode.Right, KeyCode.D]);
        Inputs.Axes["Vertical"] = ([KeyCode.Down, KeyCode.S], [KeyCode.Up, KeyCode.W]);
        LoadConfig();
    }

    protected override void OnDestroy()
    {
        foreach (var input in mRegInputs)
            input.Clear();
        if (ReferenceEquals(mInstance, this))
            mInstance = null;
    }

    // A scene change must not count as a movement of the pointer.
    protected override void OnSceneLoaded(string name, bool added) => mPrevMousePos = Inputs.PointerPosition;

    protected override void Update()
    {
        if (ResourceManager.pLevelLoading)
        {
            mLevelLoading = true;
            return;
        }
        if (mLevelLoading)
        {
            mLevelLoading = false;
            SetState(InputState.READY);
        }
        foreach (var input in mRegInputs)
            input.Update();
        FindInputMode();
    }

    protected override void LateUpdate()
    {
        if (mLevelLoading)
            return;
        foreach (var input in mRegInputs)
            input.LateUpdate();
        ReplaceLostJoysticks();
    }

    private void LoadConfig()
    {
        var template = ResourceManager.LoadAssetFromResources<Template>(ConfigName);
        if (template != null)
        {
            template.Copy().Name = ConfigName;
            return;
        }
        // The startup waits for the inputs, and has to continue without any.
        Log.Error($"{ConfigName} is missing: the game has no named inputs");
        SetState(InputState.READY);
    }

    private void FindInputMode()
    {
        var position = Inputs.PointerPosition;
        pMouseMoved = position != mPrevMousePos;
        if (!pMouseMoved && !GetMouseButtonDown(0))
            return;
        pInputMode = touchCount == 0 ? InputMode.MOUSE : InputMode.TOUCH;
        mPrevMousePos = position;
    }
}
