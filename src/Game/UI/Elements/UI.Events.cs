namespace DEZidaz;

/// <summary>Event handlers for screens to override, and keyboard navigation: back key and Tab key.</summary>
public partial class UI
{
    /// <summary>Tick in which a screen last handled a click.</summary>
    public static int mOnClickFrameCount { get; private set; } = -1;

    private readonly List<UIWidget> mInteractiveWidgets = [];
    private int mSelectedWidgetIndex = -1;

    static UI() =>
        Stage.Resetting += () =>
        {
            mOnClickFrameCount = -1;
            _GlobalExclusiveUI = null;
        };

    /// <summary>Called once, after the whole tree has been initialized. Screens look up their widgets here.</summary>
    protected virtual void OnInitialize() { }

    protected virtual void OnAnimEnd(UIWidget widget, int animIdx) { }

    protected virtual void OnDrag(UIWidget widget, PointerEvent eventData) { }

    protected virtual void OnDrop(UIWidget widget, PointerEvent eventData) { }

    protected virtual void OnBeginDrag(UIWidget widget, PointerEvent eventData) { }

    protected virtual void OnEndDrag(UIWidget widget, PointerEvent eventData) { }

    protected virtual void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        mOnClickFrameCount = Clock.Tick;
        mSelectedWidgetIndex = mInteractiveWidgets.IndexOf(widget);
    }

    protected virtual void OnPress(UIWidget widget, bool isPressed, PointerEvent eventData) { }

    protected virtual void OnPressRepeated(UIWidget widget) { }

    protected virtual void OnHover(UIWidget widget, bool isHovering, PointerEvent eventData) { }

    protected virtual void OnEndEdit(UIEditBox editBox, string text) { }

    protected virtual void OnValueChanged(UIEditBox editBox, string text) { }

    protected virtual void OnCheckedChanged(UIToggleButton toggleButton, bool isChecked) { }

    protected virtual void OnSelected(UIWidget? widget, UI fromUI) { }

    /// <summary>Collects the widgets through which the Tab key cycles.</summary>
    protected virtual void GetInteractableWidgets()
    {
        mInteractiveWidgets.Clear();
        mInteractiveWidgets.AddRange(mChildWidgets.Where(widget => widget is UIEditBox));
    }

    protected override void Update()
    {
        if (Inputs.IsReleased(KeyCode.Escape) || Inputs.IsReleased(KeyCode.Back))
            ClickBackButton();
        if (Inputs.IsPressed(KeyCode.Tab) && mSelectedWidgetIndex >= 0)
            SelectNext();
    }

    /// <summary>Clicks the back button. Only one screen does so for a key, and none in a tick that has already had a click.</summary>
    protected void ClickBackButton()
    {
        if (mOnClickFrameCount == Clock.Tick || _GlobalExclusiveUI != null && _GlobalExclusiveUI != this)
            return;
        if (_BackButton == null || !_BackButton.pInteractableInHierarchy || !_BackButton.Owner.Active)
            return;
        mOnClickFrameCount = Clock.Tick;
        pEventReceiver.TriggerOnClick(_BackButton, null);
    }

    private void SelectNext()
    {
        if (mSelectedWidgetIndex < mInteractiveWidgets.Count)
            mInteractiveWidgets[mSelectedWidgetIndex].OnSelectionByTab(false);
        if (!pVisible || mInteractiveWidgets.Count == 0)
            return;
        mSelectedWidgetIndex = (mSelectedWidgetIndex + 1) % mInteractiveWidgets.Count;
        mInteractiveWidgets[mSelectedWidgetIndex].OnSelectionByTab(true);
    }

    private void Listen()
    {
        pEventReceiver.OnAnimEnd += OnAnimEnd;
        pEventReceiver.OnDrag += OnDrag;
        pEventReceiver.OnDrop += OnDrop;
        pEventReceiver.OnBeginDrag += OnBeginDrag;
        pEventReceiver.OnEndDrag += OnEndDrag;
        pEventReceiver.OnClick += OnClick;
        pEventReceiver.OnPress += OnPress;
        pEventReceiver.OnPressRepeated += OnPressRepeated;
        pEventReceiver.OnHover += OnHover;
        pEventReceiver.OnEndEdit += OnEndEdit;
        pEventReceiver.OnValueChanged += OnValueChanged;
        pEventReceiver.OnCheckedChanged += OnCheckedChanged;
        pEventReceiver.OnSelected += OnSelected;
    }
}
