namespace DEZidaz;

/// <summary>
/// The one front through which the game reads fingers and keys: a list of named inputs, each fed by keys, gestures, on-screen
/// sticks and buttons. Made on demand, it lives for the whole run; "PfInputManager" says which inputs there are.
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

    /// <summary>Since the tick before.</summary>
    public bool pMouseMoved { get; private set; }

    public static void Init()
    {
        if (mInstance != null)
            return;
        var manager = new SceneObject("InputManager");
        manager.Add<ZVInput>();
        manager.Keep();
    }

    /// <summary>A stick that is still loading holds the state.</summary>
    public void SetState(InputState inputState)
    {
        if (mState != InputState.LOADING)
            mState = inputState;
        if (!ResourceManager.pLevelLoading)
            ValidateInputs();
    }

    /// <summary>The settings of the inputs, switched on or off.</summary>
    public void ShowTweak(bool show)
    {
        var config = Stage.Find(ConfigName);
        if (config != null && config.Get<InputManager>() is { } manager)
            manager.Enabled = show;
        else if (show)
            LoadConfig();
    }

    /// <summary>Applies the rules of scenes and platforms anew.</summary>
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

    // A new scene is no movement of the pointer.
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
        // The start waits for the inputs; without any it goes on.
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
