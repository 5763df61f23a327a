namespace DEZidaz;

using System.Diagnostics.CodeAnalysis;
using DEZidaz.Tween;

/// <summary>
/// Lets a child pick up tiles with a finger and drop them somewhere, or tap them to the same end. Where a tile ends up is decided by
/// those who listen; it stays where the finger left it.
/// </summary>
[UpdateRank(Rank.Screens)]
public class UIWidgetDragDropController : Component
{
    /// <summary>Seconds for the way to the place of a tapped tile.</summary>
    private const float CarryTime = .35f;

    /// <summary>From the finger to a widget that takes the place of the dragged one.</summary>
    public Vector2 _Offset;

    /// <summary>The tag of targets, for those who listen.</summary>
    public string _PlaceHolderTag = "";
    public string _DragableObjectTag = "";
    public SoundClip? _PickupSFX;

    /// <summary>Draws the dragged widget above its siblings.</summary>
    public bool _UpdateSiblingIndex;

    /// <summary>A dialog ends a drag and allows none.</summary>
    public bool _AllowUIBlock = true;

    private readonly List<PointerHit> mRaycastResults = [];
    private int mPointerID = -1;
    private Vector3 mPreviousLocalPosition;
    private int mPreviousSiblingIndex;

    /// <summary>From the finger to the dragged widget, once that has come to it.</summary>
    private Vector2 mOffset;
    private WayToFinger mWay;

    /// <summary>Where the tile was taken from, if that places its tiles itself. It rests until the tile is dropped.</summary>
    private LayoutGroup? mLayout;

    /// <summary>Where a tapped tile is on its way to.</summary>
    private SceneObject? mGoal;

    /// <summary>The widget, what lies below it (if anything), and where it stood before.</summary>
    public delegate void WidgetDropEventHandler(UIWidget? widget, UIWidget? background, Vector3 previousLocalPosition);
    public delegate void WidgetSelectEventHandler(UIWidget widget);

    public event WidgetDropEventHandler? OnWidgetDropped;
    public event WidgetSelectEventHandler? OnWidgetSelected;

    public TapOrDrag pTaps { get; } = new();

    public UIWidget? pSelectedWidget { get; set; }

    /// <summary>The finger that dropped last.</summary>
    public int pPrevPointerID { get; set; }

    /// <summary>What was only tapped lies in the hand, while fingers are free.</summary>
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

    /// <summary>Brings a tile to a place as a finger would.</summary>
    public void Carry(UIWidget tile, SceneObject place)
    {
        if (pSelectedWidget != tile)
        {
            // Another tile in the hand is dropped first, since no finger would let go of it any more.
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
                // A dialog may have ended the way before.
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
            // On a way that is cut short it would still go on.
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

    /// <summary>Another widget goes on with the same finger.</summary>
    public void UpdateSelectedWidget(UIWidget widget)
    {
        var place = widget.pPosition;
        if (pSelectedWidget != null)
        {
            place = pSelectedWidget.pPosition;
            pSelectedWidget.DetachFromPointer();
            pTaps.Exchange(pSelectedWidget.Owner, widget.Owner);
        }
        pSelectedWidget = widget;
        Follow(widget, place, _Offset);
    }

    /// <summary>Points count from the lower left.</summary>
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
        // A dragged tile may be destroyed.
        if (pSelectedWidget == null)
            FreeLayout();
        if (pSelectedWidget != null && pUIBlocked && pSelectedWidget.pParentUI != UI._GlobalExclusiveUI)
            DropInPlace();
        if (pSelectedWidget != null && !mWay.pIsOver)
            pSelectedWidget.AttachToPointer(mOffset + mWay.pLeft.AsVector2(), mPointerID);
        // Whoever ends the flashing of a tile ends its way, too, on which it goes on.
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

    /// <param name="place">Where it comes from.</param>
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
        // A quick child takes the next tile while the first is on its way.
        if (mGoal != null && pSelectedWidget != null && IsDraggable(widget))
            Arrive();
        if (pIsDragging && !IsResting)
            return;
        if (!IsDraggable(widget))
        {
            // The place of what is in the hand.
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
            // On a slow computer the last bit is long.
            pSelectedWidget.AttachToPointer(mOffset, mPointerID);
            pSelectedWidget.FollowPointer();
            DropWidget(Flip(position));
        }
        else if (pTaps.FindPlace?.Invoke(tile) is { } place)
            Carry(pSelectedWidget, place);
        else
            pTaps.Keep(tile);
    }

    // The lift may have been lost with the focus.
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
