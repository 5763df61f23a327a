namespace DEZidaz;

/// <summary>UI element such as a button, label, icon, list item or game piece. Its graphics are on child objects.</summary>
public partial class UIWidget : UIBase, IPointerClick, IPointerDown, IPointerUp, IPointerEnter, IPointerExit
{
    /// <summary>ID of a finger that doesn't exist, for widgets that are moved by code.</summary>
    public const int Nobody = -2;

    /// <summary>Rotation speed about each axis, in degrees per second.</summary>
    public Vector3 _RotationPerSecond;
    public TooltipInfo _TooltipInfo;
    public Text? _Text;
    public Image? _Background;
    public RawImage? _RawImageBackground;
    public UIEffects _ClickEffects;
    public UIEffects _DisabledEffects;
    public UIEffects _HoverEffects;
    public UIEffects _PressEffects;

    protected Selectable? mSelectable;
    protected NonDrawableGraphic? mRaycastCaptureGraphic;
    private bool mInitialized;
    protected bool mIsHovering;
    protected bool mIsPressed;
    protected bool mIsDragging;
    private bool mPreviousCanReceiveInput;
    private Vector2 mPointerAttachOffset;
    private int mFingerIDAttachedTo = -1;

    public UIWidget? pParentWidget { get; set; }

    /// <summary>Any data that the widget's owner attaches to it.</summary>
    public object? pData { get; set; }
    public UIAnim2D? pAnim2D { get; private set; }
    public bool pIsAttachedToPointer { get; private set; }

    public virtual void Initialize(UI? parentUI, UIWidget? parentWidget)
    {
        FindParts();
        pParentUI = parentUI;
        pParentWidget = parentWidget;
        Join(parentWidget != null ? parentWidget : parentUI);
        foreach (var widget in mChildWidgets.ToArray())
        {
            widget.pEventTarget = pEventTarget;
            widget.Initialize(parentUI, this);
        }
    }

    public void AddWidget(UIWidget widget)
    {
        widget.LeaveParent();
        mChildWidgets.Add(widget);
        widget.Owner.SetParent(_ProxyTransform!.Owner, keepWorld: false);
        widget.pEventTarget = pEventTarget;
        widget.Initialize(pParentUI, this);
    }

    public void RemoveWidget(UIWidget widget, bool destroy = false, bool removeReferences = false)
    {
        if (widget.pParentWidget != this)
            return;
        mChildWidgets.Remove(widget);
        widget.pParentWidget = null;
        if (destroy)
            Destroy(widget.Owner);
        else if (removeReferences)
            widget.Detach();
    }

    public void ClearChildren()
    {
        foreach (var widget in mChildWidgets)
            Destroy(widget.Owner);
        mChildWidgets.Clear();
    }

    /// <summary>Returns a copy, either in the same parent or without one.</summary>
    public UIWidget Duplicate(bool autoAddToSameParent = false)
    {
        var copy = Owner.Copy(autoAddToSameParent ? Owner.Parent : null).Get<UIWidget>()!;
        copy.TakeLook(this);
        if (!autoAddToSameParent)
            copy.Initialize(null, null);
        else if (pParentWidget != null)
            pParentWidget.AddWidget(copy);
        else if (pParentUI != null)
            pParentUI.AddWidget(copy);
        return copy;
    }

    public void Reset() { }

    public void SetAnim2D(UIAnim2D anim2D) => pAnim2D = anim2D;

    public void Anim2DAnimEnded(int animIdx) => pEventTarget?.TriggerOnAnimEnd(this, animIdx);

    public void SetDragging(bool isDragging) => mIsDragging = isDragging;

    /// <summary>Attaches the widget to a finger, or to <see cref="Nobody"/>. Hit tests ignore it until it is detached.</summary>
    public void AttachToPointer(int fingerID) => AttachToPointer(Vector2.Zero, fingerID);

    public void AttachToPointer(Vector2 pointerAttachOffset, int fingerID)
    {
        if (!pIsAttachedToPointer)
            mPreviousCanReceiveInput = pCanReceiveInput;
        mFingerIDAttachedTo = fingerID;
        pIsAttachedToPointer = true;
        mPointerAttachOffset = pointerAttachOffset;
        pCanReceiveInput = false;
    }

    public void DetachFromPointer()
    {
        if (pIsAttachedToPointer)
            pCanReceiveInput = mPreviousCanReceiveInput;
        pIsAttachedToPointer = false;
        mFingerIDAttachedTo = -1;
    }

    /// <summary>Moves the widget to its finger. Called every tick, and once more before a drop for the exact position.</summary>
    internal void FollowPointer()
    {
        if (
            pIsAttachedToPointer
            && mFingerIDAttachedTo != Nobody
            && ZVInput.GetFingerOrMousePos(mFingerIDAttachedTo) is { } pointer
        )
            pPosition = new Vector3(ScreenToUIPoint(pointer) + mPointerAttachOffset, 0);
    }

    /// <summary>Converts a screen point to a world position in the plane of the widget's screen.</summary>
    public Vector2 ScreenToUIPoint(Vector3 pointerPosition)
    {
        var rect = pParentUI!.pRectTransform!;
        UIUtility.ScreenPointToLocalPoint(
            rect,
            new Vector2(pointerPosition.X, pointerPosition.Y),
            pParentUI.pCanvas!.Camera,
            out var local
        );
        var world = rect.ToWorld(new Vector3(local, 0));
        return new Vector2(world.X, world.Y);
    }

    protected override void Update()
    {
        if (_RotationPerSecond != Vector3.Zero)
            Transform.Rotate(_RotationPerSecond * Clock.Delta);
        EndEffectAfterItsTime();
        FollowPointer();
        if (mIsPressed && mIsHovering && pInteractableInHierarchy)
            pEventTarget?.TriggerOnPressRepeated(this);
    }

    protected override void OnVisibleInHierarchyChanged(bool newVisibleInHierarchy)
    {
        UpdateEngineComponents();
        SelectEffect();
    }

    protected override void OnStateInHierarchyChanged(
        WidgetState previousStateInHierarchy,
        WidgetState newStateInHierarchy
    )
    {
        UpdateEngineComponents();
        if (previousStateInHierarchy == WidgetState.DISABLED != (newStateInHierarchy == WidgetState.DISABLED))
            SelectEffect();
    }

    protected override void UpdateEngineComponents()
    {
        base.UpdateEngineComponents();
        if (mSelectable != null)
        {
            mSelectable.Enabled = mVisibleInHierarchy && mStateInHierarchy != WidgetState.NOT_INTERACTIVE;
            mSelectable.Interactable = mStateInHierarchy == WidgetState.INTERACTIVE;
        }
        if (mRaycastCaptureGraphic != null)
            mRaycastCaptureGraphic.Enabled = mVisibleInHierarchy;
    }

    internal void LeaveParent()
    {
        if (pParentWidget != null)
            pParentWidget.RemoveWidget(this);
        else if (pParentUI != null)
            pParentUI.RemoveWidget(this);
    }

    internal void Detach()
    {
        Owner.SetParent(null);
        pEventTarget = null;
        Initialize(null, null);
    }

    private void FindParts()
    {
        if (mInitialized)
            return;
        mInitialized = true;
        pRectTransform = Owner.Rect;
        if (_ProxyTransform == null)
            _ProxyTransform = pRectTransform;
        mSelectable = Get<Selectable>();
        mRaycastCaptureGraphic = Get<NonDrawableGraphic>();
        mChildWidgets.Clear();
        mGraphicsStates.Clear();
        CacheWidgets(Owner);
        mGraphicsStatesCached = true;
    }

    /// <summary>Copies the original look of a widget rather than its current one: it may be hidden or in the middle of an effect.</summary>
    private void TakeLook(UIWidget original)
    {
        FindParts();
        if (
            !original.mInitialized
            || original.mGraphicsStates.Count != mGraphicsStates.Count
            || original.mChildWidgets.Count != mChildWidgets.Count
        )
            return;
        for (var i = 0; i < mGraphicsStates.Count; i++)
        {
            if (original.mGraphicsStatesCached)
                mGraphicsStates[i].pOriginallyEnabled = original.mGraphicsStates[i].pOriginallyEnabled;
            if (original.mCurrentEffect != null)
                mGraphicsStates[i].TakeOver(original.mGraphicsStates[i]);
        }
        for (var i = 0; i < mChildWidgets.Count; i++)
            mChildWidgets[i].TakeLook(original.mChildWidgets[i]);
    }

    private void CacheWidgets(SceneObject parent)
    {
        foreach (var child in parent.Children)
        {
            if (child.Get<UIWidget>() is { } widget)
            {
                mChildWidgets.Add(widget);
                continue;
            }
            if (child.Get<Graphic>() is { } graphic and not NonDrawableGraphic)
            {
                mGraphicsStates.Add(
                    new GraphicState(graphic)
                    {
                        pOriginallyEnabled = mSelectable == null || graphic.Enabled,
                        pOriginalScale = graphic.Rect.LocalScale,
                        pOriginalColor = graphic.Color,
                        pOriginalSprite = (graphic as Image)?.Sprite,
                    }
                );
            }
            CacheWidgets(child);
        }
    }
}
