namespace DEZidaz;

/// <summary>
/// List of items in a scroll view, all copied from one widget. Forwards clicks on its items and changes of the selection to its screen.
/// Supports an object pool for items, and lazy loading of those in view.
/// </summary>
public partial class UIMenu : UI
{
    private const string POOLED_WIDGET_NAME = "PooledWidget";
    private const string WIDGET_POOL_PARENT_NAME = "PoolParent";
    private const string WIDGET_POOL_COUNT_ERROR = "_WidgetPoolCount.Max cannot be lesser than _WidgetPoolCount.Min";

    /// <summary>Widget from which all items are copied; may be inactive.</summary>
    public UIWidget? _Template;

    /// <summary>Size of the object pool: items created in advance, and the most that are kept. No pool if both are 0.</summary>
    public MinMax _WidgetPoolCount = new();

    /// <summary>Viewport of the list, which has the size of a page.</summary>
    public RectTransform? _ViewPortRectTransform;

    /// <summary>Graphic that marks the selected item.</summary>
    public Graphic? _SelectionHighlight;

    /// <summary>Index of the highlights among an item's children. If negative, they are the last ones, in front of all others.</summary>
    public int m_HighlightSiblingIndex = -1;
    public Graphic? _HoverHighlight;

    /// <summary>Calls <see cref="LoadWidget"/> and <see cref="UnloadWidget"/> as items come into view and leave it.</summary>
    public bool _UpdateOnlyOnVisible;

    private readonly List<UIWidget> mWidgetPool = [];
    private SceneObject? mWidgetPoolParent;
    private UIWidget? mClickedWidget;

    /// <summary>Item that was pressed last, and the number of its finger.</summary>
    private (UIWidget Item, int Finger)? mHeld;

    /// <summary>Last tick in which that finger was down.</summary>
    private int mHeldUntil;
    private PageFlip? mPageFlip;
    private bool mInitialized;

    /// <summary>Raised with the new visibility in the hierarchy.</summary>
    public event Action<bool>? OnVisibilityChanged;
    public event Action<WidgetState>? OnMenuStateChanged;

    /// <summary>Scroll view of the list, or null if it doesn't scroll.</summary>
    public ScrollView? pScrollRect { get; set; }
    public LayoutGroup? pLayoutGroup { get; set; }
    public bool pIsPageFlipEnabled => mPageFlip != null;
    public bool pIsWidgetPoolingEnabled => _WidgetPoolCount.Min > 0 || _WidgetPoolCount.Max > 0;

    public UIWidget? pSelectedWidget
    {
        get;
        set
        {
            field = value;
            PlaceHighlight(_SelectionHighlight, value);
            pEventTarget?.TriggerOnSelected(value, this);
        }
    }

    public override void Initialize(UI? parentUI)
    {
        base.Initialize(parentUI);
        if (mInitialized)
            return;
        mInitialized = true;
        pScrollRect = Get<ScrollView>();
        if (pScrollRect is ScrollableRect arrows)
            arrows.Initialize();
        pLayoutGroup = _ProxyTransform!.Owner.Get<LayoutGroup>();
        pEventReceiver.OnClick += OnItemClick;
        pEventReceiver.OnPress += OnItemPress;
        pEventReceiver.OnHover += OnItemHover;
        pEventReceiver.OnBeginDrag += OnItemBeginDrag;
        pEventReceiver.OnDrag += OnItemDrag;
        pEventReceiver.OnEndDrag += OnItemEndDrag;
        if (pScrollRect != null && _UpdateOnlyOnVisible)
            pScrollRect.Changed += OnScrollValueChanged;
        PlaceHighlight(_HoverHighlight, null);
        PlaceHighlight(_SelectionHighlight, null);
        if (pIsWidgetPoolingEnabled && _Template != null)
            CreatePool();
        mPageFlip = Get<PageFlip>();
        if (mPageFlip != null && pScrollRect != null)
            mPageFlip.Initialize(pScrollRect);
    }

    /// <summary>Appends an item that looks like the template.</summary>
    public UIWidget AddWidget(string widgetName)
    {
        var widget = TakeFromPool();
        // An item that was removed in this very tick may be reused for another, which must be loaded again.
        mCurrentVisibleWidgets.Remove(widget);
        widget.Name = widgetName;
        AddWidget(widget);
        widget.pVisible = true;
        widget.pLocalScale = _Template!.Transform.LocalScale;
        OnAddingWidget(widget);
        return widget;
    }

    public override void RemoveWidget(UIWidget widget, bool destroy = false, bool removeReferences = false)
    {
        // Detaches the highlights, so that they aren't destroyed along with the item.
        if (_HoverHighlight != null && _HoverHighlight.Owner.Parent == widget.Owner)
            PlaceHighlight(_HoverHighlight, null);
        if (pSelectedWidget == widget)
            PlaceHighlight(_SelectionHighlight, null);
        if (mClickedWidget == widget)
            mClickedWidget = null;
        EndPull(widget);
        if (mWidgetPoolParent != null)
        {
            base.RemoveWidget(widget, false, true);
            ReturnToPool(widget);
        }
        else
        {
            base.RemoveWidget(widget, destroy, removeReferences);
        }
        if (pSelectedWidget == widget)
            pSelectedWidget = null;
        OnRemovingWidget();
    }

    public override void ClearChildren()
    {
        // Comes first, because an empty list can't be scrolled any more, and new items would start in the middle.
        ResetScrollRect();
        PlaceHighlight(_HoverHighlight, null);
        PlaceHighlight(_SelectionHighlight, null);
        if (mWidgetPoolParent != null)
            for (var i = mChildWidgets.Count - 1; i >= 0; i--)
                RemoveWidget(mChildWidgets[i]);
        if (pPull is { } pull)
            EndPull(pull.Item);
        mCurrentVisibleWidgets.Clear();
        base.ClearChildren();
        pSelectedWidget = null;
        if (mPageFlip != null)
            mPageFlip.UpdatePageCount();
    }

    /// <summary>Number of grid cells that fill the viewport, rounded up; 0 without a grid.</summary>
    public int GetNumItemsPerPage()
    {
        if (pLayoutGroup is not GridLayout grid)
            return 0;
        var size = _ViewPortRectTransform!.Size;
        var cell = grid.Cell + grid.Spacing;
        var room = (size.X - grid.Padding.X - grid.Padding.Z) * (size.Y - grid.Padding.Y - grid.Padding.W);
        return (int)MathF.Ceiling(room / (cell.X * cell.Y));
    }

    /// <summary>
    /// Clicks the item on which a finger came down, if it is only being lifted now, or not yet. Call it where the finger has arrived:
    /// children also drag a color to the paper, instead of tapping it first. Returns false if the finger has brought nothing.
    /// </summary>
    public bool TakeAlong(int finger)
    {
        if (mHeld is not { } held || held.Finger != finger || Clock.Tick > mHeldUntil)
            return false;
        mHeld = null;
        held.Item.PlayOneTimeEffect(held.Item._ClickEffects);
        pEventReceiver.TriggerOnClick(held.Item, null);
        return true;
    }

    /// <summary>True if the center of an active item is in the viewport.</summary>
    public bool IsInView(UIWidget item)
    {
        var place = _ViewPortRectTransform!.ToLocal(item.pPosition);
        return item.Owner.Active && _ViewPortRectTransform.Rect.Contains(new Vector2(place.X, place.Y));
    }

    protected virtual void OnAddingWidget(UIWidget widget) => OnItemsChanged();

    protected virtual void OnRemovingWidget() => OnItemsChanged();

    protected override void OnVisibleInHierarchyChanged(bool newVisibleInHierarchy)
    {
        base.OnVisibleInHierarchyChanged(newVisibleInHierarchy);
        if (_UpdateOnlyOnVisible && newVisibleInHierarchy)
            UpdateWidgetsInView();
        OnVisibilityChanged?.Invoke(newVisibleInHierarchy);
    }

    protected override void OnStateInHierarchyChanged(
        WidgetState previousStateInHierarchy,
        WidgetState newStateInHierarchy
    )
    {
        base.OnStateInHierarchyChanged(previousStateInHierarchy, newStateInHierarchy);
        var interacts = newStateInHierarchy == WidgetState.INTERACTIVE;
        if (pScrollRect != null && pScrollRect.HorizontalBar != null)
            pScrollRect.HorizontalBar.Interactable = interacts;
        if (pScrollRect != null && pScrollRect.VerticalBar != null)
            pScrollRect.VerticalBar.Interactable = interacts;
        OnMenuStateChanged?.Invoke(newStateInHierarchy);
    }

    private void OnItemsChanged()
    {
        if (mPageFlip != null)
            mPageFlip.UpdatePageCount();
        if (_UpdateOnlyOnVisible)
            UpdateWidgetsInViewLater();
    }

    private void OnItemClick(UIWidget widget, PointerEvent? eventData)
    {
        mClickedWidget = widget;
        pEventTarget?.TriggerOnClick(widget, eventData);
        // The screen may have removed the item, and its widget may have been reused for another.
        if (mClickedWidget != null && mClickedWidget.pParentUI == this)
            pSelectedWidget = mClickedWidget;
        mClickedWidget = null;
    }

    private void OnItemHover(UIWidget widget, bool isHovering, PointerEvent eventData) =>
        PlaceHighlight(_HoverHighlight, isHovering ? widget : null);

    /// <summary>Highlights an item as selected, or none for null, without raising an event.</summary>
    protected void Mark(UIWidget? widget) => PlaceHighlight(_SelectionHighlight, widget);

    private void PlaceHighlight(Graphic? highlight, UIWidget? widget)
    {
        if (highlight == null)
            return;
        highlight.Owner.SetParent(widget != null ? widget.Owner : Owner, keepWorld: false);
        highlight.Enabled = widget != null;
        if (widget == null)
            return;
        if (m_HighlightSiblingIndex >= 0)
            highlight.Owner.SiblingIndex = m_HighlightSiblingIndex;
        highlight.Rect.AnchoredPosition = Vector2.Zero;
    }

    private void CreatePool()
    {
        if (_WidgetPoolCount.Max < _WidgetPoolCount.Min)
        {
            ZVDebug.LogError(WIDGET_POOL_COUNT_ERROR);
            return;
        }
        // Inactive, so that a grid doesn't reserve space for it.
        mWidgetPoolParent = new SceneObject(WIDGET_POOL_PARENT_NAME, Owner, rect: true) { Active = false };
        for (var i = 0; i < _WidgetPoolCount.Min; i++)
            ReturnToPool(CopyTemplate());
    }

    private UIWidget TakeFromPool()
    {
        if (mWidgetPool.Count == 0)
            return CopyTemplate();
        var widget = mWidgetPool[^1];
        mWidgetPool.RemoveAt(mWidgetPool.Count - 1);
        widget.LookLike(_Template!);
        return widget;
    }

    private void ReturnToPool(UIWidget widget)
    {
        if (mWidgetPool.Count >= _WidgetPoolCount.Max)
        {
            Destroy(widget.Owner);
            return;
        }
        widget.pVisible = false;
        widget.Owner.SetParent(mWidgetPoolParent, keepWorld: false);
        widget.Name = POOLED_WIDGET_NAME;
        mWidgetPool.Add(widget);
    }

    private UIWidget CopyTemplate()
    {
        var widget = _Template!.Duplicate();
        widget.Owner.Active = true;
        return widget;
    }
}
