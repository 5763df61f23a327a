namespace DEZidaz;

/// <summary>
/// Base class of screens and widgets. An element's visibility and state are combined with its parent's and passed down the tree, as far as
/// they change anything. Hiding an element disables its graphics but never deactivates objects.
/// </summary>
[UpdateRank(Rank.Screens)]
public abstract class UIBase : Component
{
    /// <summary>Parent for new child elements. Defaults to the element's own rectangle.</summary>
    public RectTransform? _ProxyTransform;
    public bool _Visible = true;
    public WidgetState _State = WidgetState.INTERACTIVE;

    protected readonly List<UIWidget> mChildWidgets = [];
    protected readonly List<GraphicState> mGraphicsStates = [];
    protected bool mGraphicsStatesCached;
    protected bool mParentVisible = true;
    protected WidgetState mParentState = WidgetState.INTERACTIVE;
    protected bool mVisible = true;
    protected WidgetState mState = WidgetState.INTERACTIVE;
    protected bool mVisibleInHierarchy = true;
    protected WidgetState mStateInHierarchy = WidgetState.INTERACTIVE;

    public RectTransform? pRectTransform { get; protected set; }

    /// <summary>Event hub of the screen that receives this element's events.</summary>
    public UIEvents? pEventTarget { get; set; }

    public UI? pParentUI { get; protected set; }

    public List<UIWidget> pChildWidgets => mChildWidgets;

    public virtual bool pVisible
    {
        get => mVisible;
        set
        {
            _Visible = value;
            if (mVisible == value)
                return;
            mVisible = value;
            UpdateVisibleInHierarchy();
            OnVisibleChanged(mVisible);
        }
    }

    public virtual WidgetState pState
    {
        get => mState;
        set
        {
            _State = value;
            if (mState == value)
                return;
            var previous = mState;
            mState = value;
            OnStateChanged(previous, value);
            UpdateStateInHierarchy();
        }
    }

    public bool pVisibleInHierarchy => mVisibleInHierarchy;
    public WidgetState pStateInHierarchy => mStateInHierarchy;
    public bool pInteractable => mState == WidgetState.INTERACTIVE && mVisible;

    /// <summary>True if the element and all its ancestors are visible and interactive. Checked for every pointer event.</summary>
    public bool pInteractableInHierarchy => mStateInHierarchy == WidgetState.INTERACTIVE && mVisibleInHierarchy;

    public Vector3 pLocalPosition
    {
        get => pRectTransform!.LocalPosition;
        set => pRectTransform!.LocalPosition = value;
    }
    public Vector3 pAnchoredPosition
    {
        get => new(pRectTransform!.AnchoredPosition, 0);
        set => pRectTransform!.AnchoredPosition = new Vector2(value.X, value.Y);
    }
    public Vector3 pPosition
    {
        get => pRectTransform!.Position;
        set => pRectTransform!.Position = value;
    }
    public Vector3 pLocalScale
    {
        get => pRectTransform!.LocalScale;
        set => pRectTransform!.LocalScale = value;
    }
    public Vector2 pSize
    {
        get => pRectTransform!.SizeDelta;
        set => pRectTransform!.SizeDelta = value;
    }

    public Vector2 GetScreenPosition() => new(pPosition.X, pPosition.Y);

    protected override void Start() => SetParamsFromPublicVariables();

    /// <summary>Applies the values of the public fields, which the scene or an editor may have changed.</summary>
    public virtual void SetParamsFromPublicVariables()
    {
        if (_State != pState)
            pState = _State;
        if (_Visible != pVisible)
            pVisible = _Visible;
    }

    public void OnParentSetVisible(bool parentVisible)
    {
        if (mParentVisible == parentVisible)
            return;
        mParentVisible = parentVisible;
        UpdateVisibleInHierarchy();
    }

    public void OnParentSetState(WidgetState parentState)
    {
        if (mParentState == parentState)
            return;
        mParentState = parentState;
        UpdateStateInHierarchy();
    }

    /// <summary>Returns the first widget with this name, in depth-first order, or null.</summary>
    public UIWidget? FindWidget(string widgetName, bool recursive = true)
    {
        foreach (var widget in mChildWidgets)
        {
            if (widget.Name == widgetName)
                return widget;
            if (recursive && widget.FindWidget(widgetName) is { } found)
                return found;
        }
        return null;
    }

    public int FindWidgetIndex(UIWidget widget) => mChildWidgets.IndexOf(widget);

    public UIWidget? GetWidgetAt(int index) => index < mChildWidgets.Count ? mChildWidgets[index] : null;

    public GraphicState? FindGraphicState(Graphic? graphic) =>
        mGraphicsStates.Find(state => ReferenceEquals(state.pGraphic, graphic));

    protected virtual void OnStateChanged(WidgetState previousState, WidgetState newState) { }

    protected virtual void OnVisibleChanged(bool newVisible) { }

    protected virtual void OnVisibleInHierarchyChanged(bool newVisibleInHierarchy) { }

    protected virtual void OnStateInHierarchyChanged(
        WidgetState previousStateInHierarchy,
        WidgetState newStateInHierarchy
    ) { }

    protected virtual void UpdateVisibleInHierarchy()
    {
        var previous = mVisibleInHierarchy;
        mVisibleInHierarchy = mParentVisible && mVisible;
        if (mVisibleInHierarchy == previous)
            return;
        foreach (var widget in mChildWidgets.ToArray())
            widget.OnParentSetVisible(mVisibleInHierarchy);
        OnVisibleInHierarchyChanged(mVisibleInHierarchy);
    }

    protected virtual void UpdateStateInHierarchy()
    {
        var previous = mStateInHierarchy;
        mStateInHierarchy = (WidgetState)Math.Min((int)mState, (int)mParentState);
        if (mStateInHierarchy == previous)
            return;
        foreach (var widget in mChildWidgets.ToArray())
            widget.OnParentSetState(mStateInHierarchy);
        OnStateInHierarchyChanged(previous, mStateInHierarchy);
    }

    /// <summary>Enables or disables the graphics. Those that were disabled before the element was hidden stay disabled.</summary>
    protected virtual void UpdateEngineComponents()
    {
        if (mVisibleInHierarchy && !mGraphicsStatesCached)
            return;
        foreach (var state in mGraphicsStates)
        {
            if (state.pGraphic == null)
                continue;
            if (mVisibleInHierarchy)
            {
                state.pGraphic.Enabled = state.pOriginallyEnabled;
                continue;
            }
            if (!mGraphicsStatesCached)
                state.pOriginallyEnabled = state.pGraphic.Enabled;
            state.pGraphic.Enabled = false;
        }
        mGraphicsStatesCached = !mVisibleInHierarchy;
    }

    /// <summary>Combines the element's own values with its parent's, and calls the change hooks even if nothing has changed.</summary>
    protected void Join(UIBase? parent)
    {
        mState = _State;
        mVisible = _Visible;
        if (parent != null)
        {
            mParentState = parent.mStateInHierarchy;
            mParentVisible = parent.mVisibleInHierarchy;
        }
        var previous = mStateInHierarchy;
        mStateInHierarchy = (WidgetState)Math.Min((int)mState, (int)mParentState);
        mVisibleInHierarchy = mParentVisible && mVisible;
        OnStateInHierarchyChanged(previous, mStateInHierarchy);
        OnVisibleInHierarchyChanged(mVisibleInHierarchy);
    }

    /// <summary>Original look of a graphic, to which it returns after it was hidden or animated by effects.</summary>
    public class GraphicState(Graphic graphic)
    {
        public Graphic pGraphic { get; } = graphic;
        public bool pOriginallyEnabled { get; set; } = true;

        /// <summary>Original local position. Read lazily: reading it for every new item would lay out the whole list each time.</summary>
        public Vector3 pOriginalPosition
        {
            get => mOriginalPosition ??= pGraphic.Rect.LocalPosition;
            set => mOriginalPosition = value;
        }
        public Color pOriginalColor { get; set; }
        public Vector3 pOriginalScale { get; set; }
        public Sprite? pOriginalSprite { get; set; }

        private Vector3? mOriginalPosition;

        // Real time at which position, scale and color have returned to their original values.
        private readonly double[] mBackAt = new double[3];

        /// <summary>Applies the look that the source has without its effects to the graphic of a copy.</summary>
        internal void TakeOver(GraphicState original)
        {
            pOriginalScale = original.pOriginalScale;
            pOriginalColor = original.pOriginalColor;
            pOriginalSprite = original.pOriginalSprite;
            pGraphic.Rect.LocalScale = pOriginalScale;
            pGraphic.Color = pOriginalColor;
            if (original.mOriginalPosition is { } home)
                pGraphic.Rect.LocalPosition = home;
            if (pGraphic is Image image)
                image.Sprite = pOriginalSprite;
        }

        /// <summary>Duration of an effect, or what is left of an interrupted return, in seconds; null if nothing has to move.</summary>
        internal float? FindTime(int kind, UIEffects.EffectData? effect, bool goesBack)
        {
            var time = effect?._Time ?? (float)(mBackAt[kind] - Clock.Real);
            if (effect == null && time <= 0)
                return null;
            mBackAt[kind] = goesBack ? Clock.Real + time : 0;
            return time;
        }
    }
}
