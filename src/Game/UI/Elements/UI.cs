namespace DEZidaz;

/// <summary>Screen, or a panel inside one. Collects its widgets, panels and plain graphics from the object tree below it.</summary>
[Needs(typeof(Canvas))]
public partial class UI : UIBase
{
    public UIButton? _BackButton;

    protected readonly List<UI> mChildUIs = [];
    protected UIManager? mUIManager;
    private bool mInitialized;
    private bool mOnInitializeCalled;

    public object? pCustomData { get; set; }
    public Canvas? pCanvas { get; set; }
    public CanvasScaler? pCanvasScaler { get; set; }
    public float pScaleFactor
    {
        get => pCanvas!.ScaleFactor;
        set => pCanvas!.ScaleFactor = value;
    }
    public List<UI> pChildUIs => mChildUIs;

    /// <summary>Event hub of this screen.</summary>
    public UIEvents pEventReceiver { get; set; } = null!;

    /// <summary>Initializes the whole tree if this is a root screen. Nested ones are initialized by their root.</summary>
    protected override void OnCreate()
    {
        if (Owner.Parent?.GetAbove<UI>() is not null)
            return;
        Initialize(null);
        TriggerOnInitializeRecursive();
    }

    public virtual void Initialize(UI? parentUI)
    {
        if (!mInitialized)
        {
            mInitialized = true;
            pRectTransform = Owner.Rect;
            if (_ProxyTransform == null)
                _ProxyTransform = pRectTransform;
            pCanvas = Get<Canvas>();
            pCanvasScaler = Get<CanvasScaler>();
            mUIManager = UIManager.pInstance;
            if (mUIManager == null)
                ZVDebug.LogError("No UIManager in the scene");
            pEventReceiver = new UIEvents();
            Listen();
            CacheWidgets(_ProxyTransform!.Owner);
            mGraphicsStatesCached = true;
        }
        pParentUI = parentUI;
        Join(parentUI);
        foreach (var widget in mChildWidgets.ToArray())
        {
            widget.pEventTarget = pEventReceiver;
            widget.Initialize(this, null);
        }
        foreach (var ui in mChildUIs.ToArray())
        {
            ui.pEventTarget = pEventReceiver;
            ui.Initialize(this);
        }
        GetInteractableWidgets();
    }

    /// <summary>Calls <see cref="OnInitialize"/> once for each screen of the tree, nested ones first.</summary>
    public void TriggerOnInitializeRecursive()
    {
        foreach (var ui in mChildUIs.ToArray())
            ui.TriggerOnInitializeRecursive();
        if (mOnInitializeCalled)
            return;
        mOnInitializeCalled = true;
        OnInitialize();
    }

    public virtual void AddWidget(UIWidget widget)
    {
        widget.LeaveParent();
        mChildWidgets.Add(widget);
        widget.Owner.SetParent(_ProxyTransform!.Owner, keepWorld: false);
        widget.pEventTarget = pEventReceiver;
        widget.Initialize(this, null);
    }

    public virtual void RemoveWidget(UIWidget widget, bool destroy = false, bool removeReferences = false)
    {
        if (widget.pParentWidget != null || widget.pParentUI != this)
            return;
        mChildWidgets.Remove(widget);
        if (destroy)
            Destroy(widget.Owner);
        else if (removeReferences)
            widget.Detach();
    }

    public void AddUI(UI ui)
    {
        if (ui.pParentUI != null)
            ui.pParentUI.RemoveUI(ui, false);
        mChildUIs.Add(ui);
        ui.Owner.SetParent(_ProxyTransform!.Owner, keepWorld: false);
        ui.pEventTarget = pEventReceiver;
        ui.Initialize(this);
        ui.TriggerOnInitializeRecursive();
    }

    public void RemoveUI(UI ui, bool destroy)
    {
        if (ui.pParentUI != this)
            return;
        mChildUIs.Remove(ui);
        ui.Owner.SetParent(null);
        if (destroy)
        {
            Destroy(ui.Owner);
            return;
        }
        ui.pEventTarget = null;
        ui.Initialize(null);
    }

    public virtual void ClearChildren()
    {
        foreach (var widget in mChildWidgets)
            Destroy(widget.Owner);
        mChildWidgets.Clear();
        foreach (var ui in mChildUIs)
            Destroy(ui.Owner);
        mChildUIs.Clear();
    }

    public int FindUIIndex(UI ui) => mChildUIs.IndexOf(ui);

    public UI? GetUIAt(int index) => index < mChildUIs.Count ? mChildUIs[index] : null;

    protected override void OnVisibleInHierarchyChanged(bool newVisibleInHierarchy) => UpdateEngineComponents();

    protected override void OnStateInHierarchyChanged(
        WidgetState previousStateInHierarchy,
        WidgetState newStateInHierarchy
    ) => UpdateEngineComponents();

    protected override void UpdateVisibleInHierarchy()
    {
        var previous = mVisibleInHierarchy;
        base.UpdateVisibleInHierarchy();
        if (mVisibleInHierarchy != previous)
            foreach (var ui in mChildUIs.ToArray())
                ui.OnParentSetVisible(mVisibleInHierarchy);
    }

    protected override void UpdateStateInHierarchy()
    {
        var previous = mStateInHierarchy;
        base.UpdateStateInHierarchy();
        if (mStateInHierarchy != previous)
            foreach (var ui in mChildUIs.ToArray())
                ui.OnParentSetState(mStateInHierarchy);
    }

    protected override void UpdateEngineComponents()
    {
        base.UpdateEngineComponents();
        if (pCanvas != null)
            pCanvas.Enabled = mVisibleInHierarchy;
    }

    private void CacheWidgets(SceneObject parent)
    {
        foreach (var child in parent.Children)
        {
            if (child.Get<UIWidget>() is { } widget)
            {
                mChildWidgets.Add(widget);
            }
            else if (child.Get<UI>() is { } ui)
            {
                mChildUIs.Add(ui);
            }
            else
            {
                if (child.Get<Graphic>() is { } graphic and not NonDrawableGraphic)
                    mGraphicsStates.Add(new GraphicState(graphic));
                CacheWidgets(child);
            }
        }
    }
}
