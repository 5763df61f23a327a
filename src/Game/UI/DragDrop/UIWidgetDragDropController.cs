namespace DEZidaz;

using System.Diagnostics.CodeAnalysis;
using DEZidaz.Tween;

/// <summary>
/// Drag and drop for widgets: the child drags a tile with a finger, or taps it and lets it fly to its target. Listeners decide what happens
/// to a dropped tile; otherwise it stays where it was released.
/// </summary>
[UpdateRank(Rank.Screens)]
public class UIWidgetDragDropController : Component
{
    /// <summary>Time that a tapped tile takes to fly to its target, in seconds.</summary>
    private const float CarryTime = .35f;

    /// <summary>Offset from the finger for a widget that replaces the dragged one.</summary>
    public Vector2 _Offset;

    /// <summary>Tag of drop targets. Only used by listeners.</summary>
    public string _PlaceHolderTag = "";
    public string _DragableObjectTag = "";
    public SoundClip? _PickupSFX;

    /// <summary>Draws the dragged widget above its siblings.</summary>
    public bool _UpdateSiblingIndex;

    /// <summary>True if a modal dialog ends the current drag and prevents new ones.</summary>
    public bool _AllowUIBlock = true;

    private readonly List<PointerHit> mRaycastResults = [];
    private int mPointerID = -1;
    private Vector3 mPreviousLocalPosition;
    private int mPreviousSiblingIndex;

    /// <summary>Offset from the finger to the dragged widget, once it has caught up with the finger.</summary>
    private Vector2 mOffset;
    private WayToFinger mWay;

    /// <summary>Layout group from which the tile was taken, if any. Disabled until the tile is dropped.</summary>
    private LayoutGroup? mLayout;

    /// <summary>Target to which a tapped tile is flying.</summary>
    private SceneObject? mGoal;

    /// <summary>Called with a dropped widget, the widget below it (if any) and its previous position.</summary>
    public delegate void WidgetDropEventHandler(UIWidget? widget, UIWidget? background, Vector3 previousLocalPosition);
    public delegate void WidgetSelectEventHandler(UIWidget widget);

    public event WidgetDropEventHandler? OnWidgetDropped;
    public event WidgetSelectEventHandler? OnWidgetSelected;

    public TapOrDrag pTaps { get; } = new();

    public UIWidget? pSelectedWidget { get; set; }

    /// <summary>Finger that dropped a widget last.</summary>
    public int pPrevPointerID { get; set; }

    /// <summary>True while a widget is being dragged. False for one that was only tapped: it is selected, but no finger holds it.</summary>
    public bool pIsDragging => pSelectedWidget != null && !pTaps.pIsInHand;

    public bool pUIBlocked => _AllowUIBlock && UI._GlobalExclusiveUI != null;

    public void AttachWidgetToPointer(UIWidget? widget, int pointerID)
    {
        if (widget == null || widget.pIsAttachedToPointer)
            return;
        pSelectedWidget = widget;
        mPreviousLocalPosition = widget.pLocalPosition;
        if (_UpdateSiblingIndex)
        {
            mPreviousSiblingIndex = widget.Owner.SiblingIndex;
            mLayout = widget.Owner.Parent!.Get<LayoutGroup>() is { Enabled: true } layout ? layout : null;
            if (mLayout != null)
                mLayout.Enabled = false;
            widget.Owner.MoveToFront();
        }
        mPointerID = pointerID;
        Follow(widget, widget.pPosition, Vector2.Zero);
        OnWidgetSelected?.Invoke(widget);
    }

    /// <summary>Flies a tile to a target and drops it there, as a finger would.</summary>
    public void Carry(UIWidget tile, SceneObject place)
    {
        if (pSelectedWidget != tile)
        {
            // Any other tile in the hand is dropped first, since no finger would release it any more.
            if (pSelectedWidget != null)
                DropInPlace();
            AttachWidgetToPointer(tile, UIWidget.Nobody);
        }
        if (pSelectedWidget == null)
            return;
        var carried = pSelectedWidget;
        mGoal = place;
        mPointerID = UIWidget.Nobody;
        mWay = default;
        carried.AttachToPointer(UIWidget.Nobody);
        Tween.Tween.MoveTo(
            carried.Owner,
            carried.pPosition,
            place.Transform.Position,
            new TweenParam(CarryTime, EaseType.EaseInOutQuad, _ =>
            {
                // A dialog may have ended the flight early.
                if (pSelectedWidget != carried)
                    return;
                mGoal = null;
                DropInPlace();
            })
        );
    }

    public void DetachWidgetFromPointer(UIWidget? background)
    {
        pTaps.LetGo();
        var widget = pSelectedWidget != null ? pSelectedWidget : null;
        if (widget != null)
        {
            // If the flight was interrupted, its tween would still be running.
            if (mGoal != null)
                Tween.Tween.Stop(widget.Owner);
            widget.DetachFromPointer();
            if (_UpdateSiblingIndex)
                widget.Owner.SiblingIndex = mPreviousSiblingIndex;
        }
        FreeLayout();
        pSelectedWidget = null;
        mGoal = null;
        mPointerID = -1;
        OnWidgetDropped?.Invoke(widget, background, mPreviousLocalPosition);
    }

    /// <summary>Replaces the dragged widget with another, which follows the same finger.</summary>
    public void UpdateSelectedWidget(UIWidget widget)
    {
        var place = widget.pPosition;
        if (pSelectedWidget != null)
        {
            place = pSelectedWidget.pPosition;
            pSelectedWidget.DetachFromPointer();
            pTaps.Exchange(pSelectedWidget.Owner, widget.Owner);
            if (_UpdateSiblingIndex)
            {
                pSelectedWidget.Owner.SiblingIndex = mPreviousSiblingIndex;
                mPreviousSiblingIndex = widget.Owner.SiblingIndex;
                widget.Owner.MoveToFront();
            }
        }
        pSelectedWidget = widget;
        Follow(widget, place, _Offset);
    }

    /// <summary>Drops the selected widget at a screen point, measured from the lower left.</summary>
    public void DropWidget(Vector2 position) => DetachWidgetFromPointer(FindWidget(position));

    protected override void Start()
    {
        base.Start();
        TouchManager.Init();
        TouchManager.OnFingerDownEvent += OnFingerDown;
        TouchManager.OnFingerUpEvent += OnFingerUp;
        EventManager._AppFocus += OnAppFocus;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        TouchManager.OnFingerDownEvent -= OnFingerDown;
        TouchManager.OnFingerUpEvent -= OnFingerUp;
        EventManager._AppFocus -= OnAppFocus;
    }

    protected override void Update()
    {
        // The dragged tile may have been destroyed.
        if (pSelectedWidget == null)
            FreeLayout();
        if (pSelectedWidget != null && pUIBlocked && pSelectedWidget.pParentUI != UI._GlobalExclusiveUI)
            DropInPlace();
        if (pIsDragging && mPointerID >= 0 && ZVInput.GetFingerOrMousePos(mPointerID) is { } finger)
            pTaps.Move(Flip(finger.AsVector2()));
        if (pSelectedWidget != null && !mWay.pIsOver)
            pSelectedWidget.AttachToPointer(mOffset + mWay.pLeft.AsVector2(), mPointerID);
        // Code that stops a tile's highlight animation also stops its flight, which is then started again.
        if (
            pSelectedWidget != null
            && mPointerID == UIWidget.Nobody
            && mGoal != null
            && !Tween.Tween.IsRunning(pSelectedWidget.Owner)
        )
            Carry(pSelectedWidget, mGoal);
    }

    private bool IsResting =>
        mPointerID >= 0
        && ZVInput.GetFingerOrMousePos(mPointerID) is { } finger
        && pTaps.IsResting(Flip(finger.AsVector2()));

    /// <param name="place">World position from which the widget starts.</param>
    private void Follow(UIWidget widget, Vector3 place, Vector2 offset)
    {
        mOffset = offset;
        mWay =
            mPointerID != UIWidget.Nobody && ZVInput.GetFingerOrMousePos(mPointerID) is { } finger
                ? new WayToFinger(place - new Vector3(widget.ScreenToUIPoint(finger) + offset, 0))
                : default;
        widget.AttachToPointer(offset + mWay.pLeft.AsVector2(), mPointerID);
        widget.FollowPointer();
    }

    private void FreeLayout()
    {
        if (mLayout != null)
            mLayout.Enabled = true;
        mLayout = null;
    }

    private void OnFingerDown(int fingerID, Vector2 position)
    {
        if (pUIBlocked || !IsActive)
            return;
        var widget = FindWidget(Flip(position));
        // A quick child picks up the next tile, or taps a button, while the previous one is still flying.
        if (mGoal != null && pSelectedWidget != null && (widget is UIButton || IsDraggable(widget)))
            Arrive();
        if (pIsDragging && !IsResting)
            return;
        if (!IsDraggable(widget))
        {
            // The child has tapped the target for the tile in the hand.
            if (pSelectedWidget == null || !pTaps.pIsInHand)
                return;
            pTaps.PressAgain(position);
            mPointerID = fingerID;
            Follow(pSelectedWidget, pSelectedWidget.pPosition, Vector2.Zero);
            return;
        }
        if (pSelectedWidget != null)
            DropInPlace();
        pTaps.Press(widget.Owner, position);
        AttachWidgetToPointer(widget, fingerID);
        Effects.Play(_PickupSFX);
    }

    private void OnFingerUp(int fingerID, Vector2 position)
    {
        if (fingerID != mPointerID || pSelectedWidget == null)
            return;
        pPrevPointerID = fingerID;
        var tile = pSelectedWidget.Owner;
        if (!pTaps.Lift(tile, position))
        {
            // At a low frame rate, the finger may have moved far since the last tick.
            pSelectedWidget.AttachToPointer(mOffset, mPointerID);
            pSelectedWidget.FollowPointer();
            DropWidget(Flip(position));
        }
        else if (pTaps.FindPlace?.Invoke(tile) is { } place)
            Carry(pSelectedWidget, place);
        else
        {
            pTaps.Keep(tile);
            if (TapOrDrag.IsPointerElsewhere(Flip(position)))
                pSelectedWidget.AttachToPointer(mPointerID = UIWidget.Nobody);
        }
    }

    // The release of the finger may have been lost while the window had no focus.
    private void OnAppFocus(bool hasFocus)
    {
        if (hasFocus && pSelectedWidget != null)
            DropInPlace();
    }

    private bool IsDraggable([NotNullWhen(true)] UIWidget? widget) =>
        widget != null
        && widget.pStateInHierarchy == WidgetState.INTERACTIVE
        && widget.Owner.Tag == _DragableObjectTag
        && !pTaps.IsSource(widget.Owner);

    private void Arrive()
    {
        pSelectedWidget!.Owner.Transform.Position = mGoal!.Transform.Position;
        DropInPlace();
    }

    private void DropInPlace()
    {
        var parent = pSelectedWidget!.pParentUI;
        DropWidget(
            UIUtility.WorldToScreenPoint(pSelectedWidget.pPosition, parent == null ? null : parent.pCanvas!.Camera)
        );
    }

    private UIWidget? FindWidget(Vector2 screenPoint)
    {
        Pointers.HitAll(screenPoint, mRaycastResults);
        return mRaycastResults.Count > 0 ? mRaycastResults[0].Object.Get<UIWidget>() : null;
    }

    private static Vector2 Flip(Vector2 position) => position with { Y = Screen.Height - position.Y };
}
