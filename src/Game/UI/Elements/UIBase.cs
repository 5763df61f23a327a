namespace DEZidaz;

/// <summary>
/// An element of the screen tree. Its own visibility and state combine with its parent's and are pushed down the tree; only what
/// really changes is visited. Hiding switches graphics off and never deactivates objects.
/// </summary>
[UpdateRank(Rank.Screens)]
public abstract class UIBase : Component
{
    /// <summary>Children are put below it; the element's own rectangle unless set.</summary>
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

    /// <summary>The hub of the screen that hears this element's events.</summary>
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

    /// <summary>Every pointer event asks this first.</summary>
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

    /// <summary>Takes over what the scene or an editor has set.</summary>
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

    /// <summary>The first widget of a name, depth first.</summary>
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

    /// <summary>Switches graphics on or off; what was off before hiding stays off.</summary>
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

    /// <summary>Takes the own values and the parent's, and tells the hooks whatever they were before.</summary>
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

    /// <summary>A graphic and how it looked before hiding and effects.</summary>
    public class GraphicState(Graphic graphic)
    {
        public Graphic pGraphic { get; } = graphic;
        public bool pOriginallyEnabled { get; set; } = true;

        /// <summary>Read by the first effect that moves the graphic: reading it of each new item would lay out the whole list each time.</summary>
        public Vector3 pOriginalPosition
        {
            get => mOriginalPosition ??= pGraphic.Rect.LocalPosition;
            set => mOriginalPosition = value;
        }
        public Color pOriginalColor { get; set; }
        public Vector3 pOriginalScale { get; set; }
        public Sprite? pOriginalSprite { get; set; }

        private Vector3? mOriginalPosition;

        // When place, size and colour are back at their own values.
        private readonly double[] mBackAt = new double[3];

        /// <summary>Gives the graphic of a copy the look that the original has without its effects.</summary>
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

        /// <summary>Seconds that an effect takes; without one, what is left of a way back that another effect has cut short. Null if nothing is to be done.</summary>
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
