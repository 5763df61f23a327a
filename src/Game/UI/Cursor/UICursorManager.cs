namespace DEZidaz;

/// <summary>
/// Manager of the game's own mouse pointer, with a child widget for each cursor, and of the busy indicator, which for touch input is a
/// modal gear. All static members are safe to call without a manager in the scene.
/// </summary>
public class UICursorManager : UI
{
    public const string DefaultCursor = "Arrow";
    private const string Busy = "Loading";
    private const string Custom = "Custom";
    private static readonly Color NoBackdrop = new(1, 1, 1, 0);

    private static bool mVisibility;
    private static SceneObject? mLoadingGearGO;
    private static UI? mLoadingGearInterface;

    // The busy cursor and loads share one gear. Requests aren't counted: the first to hide it hides it for all, so it can't get stuck.
    private static bool mIsCursorBusy;
    private static bool mIsGearHeld;

    public bool _GlobalAutoHideCursor = true;
    public bool _AutoHideCursor;
    public float _AutoHideCursorTime = 2;
    public string _DefaultCursorName = "";

    private float mHideCursorTimer = 10;
    private Vector2 mPrevMousePos;
    private bool mMouseMoved;
    private bool mHoverAutoHideCursor = true;
    private UIWidget? mCurrentCursor;

    static UICursorManager() =>
        Stage.Resetting += () =>
        {
            mVisibility = false;
            pIsForceCursorVisibility = false;
            pCursorManager = null;
            mLoadingGearGO = null;
            mLoadingGearInterface = null;
            mIsCursorBusy = false;
            mIsGearHeld = false;
        };

    public static UICursorManager? pCursorManager { get; private set; }

    public static bool pVisibility
    {
        get => mVisibility;
        set
        {
            mVisibility = value;
            if (pCursorManager != null)
                pCursorManager.pVisible = value;
            if (value)
                return;
            // The cursor is hidden while a level loads. Whatever the previous level was waiting for may never complete.
            mIsCursorBusy = false;
            mIsGearHeld = false;
            ShowGear(NoBackdrop);
        }
    }

    /// <summary>Keeps the cursor visible during touch input.</summary>
    public static bool pIsForceCursorVisibility { get; set; }

    /// <summary>Switches to the cursor with this name. The second argument is ignored: the window manages the system's cursor.</summary>
    public static void SetCursor(string inCursorName, bool inShowHideSystemCursor)
    {
        ShowBusy(inCursorName);
        if (pCursorManager != null)
            pCursorManager.Change(inCursorName);
    }

    public static UIWidget? FindCursorItem(string inName) =>
        pCursorManager == null ? null : pCursorManager.FindWidget(inName);

    public static void SetAutoHide(bool inOn)
    {
        if (pCursorManager != null)
            pCursorManager._AutoHideCursor = inOn;
    }

    public static void SetHoverAutoHide(bool inOn)
    {
        if (pCursorManager != null)
            pCursorManager.mHoverAutoHideCursor = inOn;
    }

    /// <summary>Always false: even while the cursor is hidden because the mouse is idle, it still hovers over widgets.</summary>
    public static bool IsCursorHidden() => false;

    public static bool MouseMoved() => pCursorManager == null || pCursorManager.mMouseMoved;

    public static void SetCustomCursor(string? inText, Sprite? inSprite, Font? inFont, float inOffX, float inOffY)
    {
        if (string.IsNullOrEmpty(inText) && inSprite == null)
        {
            Log.Info("Cannot set Custom Cursor without a Text or a Texture Field");
            return;
        }
        SetCursorText(inText ?? "", inFont, inOffX, inOffY);
        if (inSprite == null)
        {
            ShowBackground(GetCursorItem(), false);
            return;
        }
        ShowBackground(FindCursorItem(Custom), true);
        SetCursorTexture(inSprite, inOffX, inOffY);
        pIsForceCursorVisibility = true;
    }

    public static void SetCursorText(string inText, Font? inFont, float inOffX, float inOffY)
    {
        if (inText.Length > 0 && SwitchToCustom(inOffX, inOffY) is { } cursor)
            cursor.pText = inText;
    }

    public static void SetCursorTexture(Sprite? inSprite, float inOffX, float inOffY)
    {
        if (SwitchToCustom(inOffX, inOffY) is { } cursor)
            cursor.pSprite = inSprite;
    }

    public static void ShowExclusiveLoadingGear(bool inShow) => ShowExclusiveLoadingGear(inShow, NoBackdrop);

    public static void ShowExclusiveLoadingGear(bool inShow, Color inColor)
    {
        mIsGearHeld = inShow;
        ShowGear(inColor);
    }

    public static void ShowLoadingGear(bool inShow)
    {
        if (inShow)
            InitLoadingGear();
        if (mLoadingGearGO != null)
            mLoadingGearGO.Active = inShow;
    }

    public static void InitLoadingGear()
    {
        if (mLoadingGearGO != null)
            return;
        var template = ResourceManager.LoadAssetFromResources<Template>("PfUILoadingGears");
        if (template == null)
            return;
        mLoadingGearGO = template.Copy();
        mLoadingGearGO.Keep();
        mLoadingGearInterface = mLoadingGearGO.Get<UI>();
        mLoadingGearGO.Active = false;
    }

    public static Vector2 GetCursorPosition() => Vector2.Zero;

    public static string GetCursorName() => GetCursorItem() is { } cursor ? cursor.Name : "";

    public static UIWidget? GetCursorItem() => pCursorManager == null ? null : pCursorManager.mCurrentCursor;

    public void HideCursor(bool hide)
    {
        if (mCurrentCursor != null && mCurrentCursor.pVisible == hide)
            mCurrentCursor.pVisible = !hide;
    }

    public void SetAsCurrent()
    {
        pCursorManager = this;
        mHideCursorTimer = _AutoHideCursorTime;
        pVisible = mVisibility;
    }

    protected override void Start()
    {
        base.Start();
        if (mChildWidgets.Count > 0)
        {
            pState = WidgetState.NOT_INTERACTIVE;
            foreach (var cursor in mChildWidgets)
            {
                foreach (var part in cursor.pChildWidgets)
                    part.pState = WidgetState.NOT_INTERACTIVE;
                cursor.pVisible = false;
            }
        }
        if (_DefaultCursorName.Length == 0)
            _DefaultCursorName = DefaultCursor;
        SetAsCurrent();
        SetCursor(_DefaultCursorName, true);
    }

    protected override void Update()
    {
        base.Update();
        mMouseMoved = Inputs.PointerPosition != mPrevMousePos;
        mPrevMousePos = Inputs.PointerPosition;
        var mode = ZVInput.pInstance.pInputMode;
        if (mode == InputMode.TOUCH)
            HideCursor(!pIsForceCursorVisibility);
        if (mode != InputMode.MOUSE)
            return;
        var mayHide = _AutoHideCursor && mHoverAutoHideCursor && _GlobalAutoHideCursor;
        if (!mayHide || mMouseMoved || Inputs.IsMousePressed(0))
        {
            HideCursor(false);
            mHideCursorTimer = _AutoHideCursorTime;
        }
        else if ((mHideCursorTimer -= Clock.RealDelta) < 0)
        {
            mHideCursorTimer = _AutoHideCursorTime;
            HideCursor(true);
        }
    }

    protected override void OnDestroy()
    {
        if (ReferenceEquals(pCursorManager, this))
            pCursorManager = null;
        base.OnDestroy();
    }

    // The gear is used with touch input only: a mouse has its own busy cursor.
    private static void ShowBusy(string name)
    {
        if (mVisibility)
            pIsForceCursorVisibility = name == Custom;
        mIsCursorBusy = mVisibility && ZVInput.pInstance.pInputMode == InputMode.TOUCH && name == Busy;
        ShowGear(NoBackdrop);
    }

    private static void ShowGear(Color backdrop)
    {
        var shown = mIsCursorBusy || mIsGearHeld;
        if (shown)
            InitLoadingGear();
        if (mLoadingGearGO == null || mLoadingGearInterface == null || mLoadingGearGO.Active == shown)
            return;
        if (!shown)
            mLoadingGearInterface.RemoveExclusive();
        mLoadingGearGO.Active = shown;
        if (shown)
            mLoadingGearInterface.SetExclusive(backdrop);
    }

    private static UIWidget? SwitchToCustom(float offX, float offY)
    {
        SetCursor(Custom, true);
        var cursor = GetCursorItem();
        if (cursor != null)
            cursor.AttachToPointer(new Vector2(offX, offY), -1);
        return cursor;
    }

    private static void ShowBackground(UIWidget? cursor, bool shown)
    {
        if (cursor == null || cursor._Background == null)
            return;
        // A hidden cursor only stores the new state, which applies as soon as it is shown.
        if (cursor.FindGraphicState(cursor._Background) is { } state)
            state.pOriginallyEnabled = shown;
        cursor._Background.Enabled = shown && cursor.pVisibleInHierarchy;
    }

    private void Change(string name)
    {
        var visible = true;
        if (mCurrentCursor != null)
        {
            if (mCurrentCursor.Name == name)
                return;
            visible = mCurrentCursor.pVisible;
            mCurrentCursor.pVisible = false;
            mCurrentCursor.DetachFromPointer();
        }
        mCurrentCursor = name.Length == 0 ? null : FindWidget(name);
        if (mCurrentCursor == null)
        {
            if (name.Length > 0)
                Log.Warn($"Cursor [{name}] doesn't exist!");
        }
        else
        {
            mCurrentCursor.pVisible = visible;
            mCurrentCursor.AttachToPointer(Vector2.Zero, -1);
        }
    }
}
