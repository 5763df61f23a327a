namespace DEZidaz;

/// <summary>The handlers that screens override, and the keys that stand for buttons.</summary>
public partial class UI
{
    /// <summary>The tick of the last click that a screen has handled.</summary>
    public static int mOnClickFrameCount { get; private set; } = -1;

    private readonly List<UIWidget> mInteractiveWidgets = [];
    private int mSelectedWidgetIndex = -1;

    static UI() =>
        Stage.Resetting += () =>
        {
            mOnClickFrameCount = -1;
            _GlobalExclusiveUI = null;
        };

    /// <summary>Runs once, when the whole tree is set up: here a screen looks up its widgets.</summary>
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

    /// <summary>Collects the widgets that the Tab key visits.</summary>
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

    // One screen answers the back key, and none in a tick that has had a click.
    private void ClickBackButton()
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
