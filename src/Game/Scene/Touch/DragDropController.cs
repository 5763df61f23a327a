namespace DEZidaz;

using System.Diagnostics.CodeAnalysis;

/// <summary>
/// Drag and drop for objects of the scene: the child carries them with a finger, or taps first the object and then its place.
/// </summary>
public class DragDropController : Component
{
    private const float Reach = 100;

    /// <summary>Speed at which a tapped object is carried to its place: share of the remaining way per second.</summary>
    private const float CarrySpeed = 9;

    /// <summary>Distance in pixels from its place at which a carried object has arrived.</summary>
    private const float Arrived = 4;

    public bool _Is3D;
    public Camera? _Camera;
    public OffsetAxis _OffsetAxis = OffsetAxis.Z;
    public float _Offset = 1;
    public string _DragableObjectTag = "";
    public LayerMask _LayerMask;
    public bool _IsRestrictObjectOnScreen;

    /// <summary>
    /// True if a dragged object stays under the finger where it was grabbed, for long ones; otherwise its origin comes to the finger.
    /// </summary>
    public bool _KeepsGrip;

    /// <summary>Ends the drag when a modal screen opens.</summary>
    public bool _AllowUIBlock = true;
    public string _PlaceHolderTag = "";

    private int mSelectedObjectPrevLayer;
    private Vector3 mFingerPos;

    /// <summary>Place to which a tapped object is being carried, or null.</summary>
    private SceneObject? mGoal;

    /// <summary>Position from which the selected object starts to follow the finger.</summary>
    private Vector3 mFrom;

    /// <summary>Remaining way of the selected object to the finger; null until it first follows.</summary>
    private WayToFinger? mWay;
    private Vector3? mGrip;

    public delegate void ObjectSelect(SceneObject inObject);

    public delegate void ObjectDrop(SceneObject inDropped, SceneObject? inTarget);

    public ObjectSelect? pObjectSelectedEvent { get; set; }
    public ObjectDrop? pObjectDroppedEvent { get; set; }

    [NotInScene]
    public SceneObject? pSelectedObject { get; set; }
    public TapOrDrag pTaps { get; } = new();
    public Vector3 pPickedPos { get; set; }

    /// <summary>Offset from the finger to the origin of the object that it drags, or dropped last.</summary>
    public Vector3 pGrip => mGrip ?? default;
    public int pPrevFingerID { get; set; } = -1;
    public int pCurFingerID { get; private set; } = -1;

    /// <summary>True while a finger drags an object. One that was only tapped is selected, too, but leaves the fingers free.</summary>
    public bool pIsDragging => pSelectedObject != null && !pTaps.pIsInHand;
    public bool pUIBlocked => _AllowUIBlock && UI._GlobalExclusiveUI != null;

    /// <summary>Hit test: returns the object at a screen position, which counts from the lower left.</summary>
    public SceneObject? GetRayHitObject(Vector2 inScreenPos)
    {
        if (_Camera == null)
            return null;
        if (_Is3D)
            return PhysicsWorld.Ray(_Camera.ScreenRay(inScreenPos), out var hit, Reach, _LayerMask)
                ? hit.Collider.Owner
                : null;
        var point = _Camera.ScreenToWorld(new Vector3(inScreenPos, 0));
        var below = FlatWorld.At(new Vector2(point.X, point.Y), _LayerMask);
        return below == null ? null : below.Owner;
    }

    public void AttachObjectToPointer(SceneObject? inObject, int inFingerID)
    {
        if (inFingerID < 0 || !IsDraggable(inObject))
            return;
        Carry(inObject);
        pCurFingerID = inFingerID;
        mFingerPos = ZVInput.GetFingerOrMousePos(inFingerID) ?? default;
        pObjectSelectedEvent?.Invoke(inObject);
    }

    /// <summary>Carries an object to a place, as if a finger dragged it there.</summary>
    public void Carry(SceneObject inObject, SceneObject inPlace)
    {
        if (pSelectedObject != inObject)
        {
            // Any other selected object is dropped first, since no finger would release it any more.
            DetachObjectFromPointer();
            AttachObjectToPointer(inObject, 0);
        }
        if (pSelectedObject == null)
            return;
        mGoal = inPlace;
        pCurFingerID = -1;
        mFingerPos = OnScreen(pSelectedObject);
        ComeToFinger();
    }

    public void UpdateSelectedItem(SceneObject inObject)
    {
        if (pSelectedObject != null)
            Utilities.SetLayerRecursively(pSelectedObject, mSelectedObjectPrevLayer);
        Carry(inObject);
        if (_Camera != null)
            Follow();
    }

    /// <summary>Drops the object at the last position of the finger.</summary>
    public void DetachObjectFromPointer()
    {
        if (pSelectedObject != null)
            DropObject(new Vector2(mFingerPos.X, mFingerPos.Y));
    }

    protected override void Start()
    {
        if (_Camera == null)
        {
            ZVDebug.LogError("Camera must have assigned:  " + Name);
            return;
        }
        TouchManager.Init();
        TouchManager.OnFingerDownEvent += OnFingerDown;
        TouchManager.OnFingerUpEvent += OnFingerUp;
    }

    protected override void Update()
    {
        // The carried object may have been destroyed on the way, and so may its place.
        if (pSelectedObject == null)
            mGoal = null;
        if (pSelectedObject == null || _Camera == null)
            return;
        var hasLostPlace = mGoal == null && !ReferenceEquals(mGoal, null);
        if (pUIBlocked || hasLostPlace)
        {
            DetachObjectFromPointer();
            return;
        }
        if (mGoal != null)
            GoOn(OnScreen(mGoal));
        else if (pCurFingerID != UIWidget.Nobody && ZVInput.GetFingerOrMousePos(pCurFingerID) is { } touched)
        {
            mFingerPos = touched;
            pTaps.Move(FromBelow(touched.AsVector2()));
        }
        if (pSelectedObject == null)
            return;
        Follow();
    }

    /// <summary>Makes the selected object move to the finger from where it is now.</summary>
    protected void ComeToFinger()
    {
        mFrom = pSelectedObject!.Transform.Position;
        mWay = null;
        mGrip = Vector3.Zero;
    }

    /// <summary>Places the selected object at the finger, or on its way there.</summary>
    protected virtual void Follow()
    {
        var finger = mFingerPos;
        var picked = _OffsetAxis switch
        {
            OffsetAxis.X => pPickedPos.X,
            OffsetAxis.Y => pPickedPos.Y,
            _ => pPickedPos.Z,
        };
        var depth = MathF.Abs(_Offset + _Camera!.Transform.Position.Z - picked);
        var isOutside = finger.X < 0 || finger.Y < 0 || finger.X > Screen.Width || finger.Y > Screen.Height;
        if (_IsRestrictObjectOnScreen && isOutside)
            return;
        var place = _Camera.ScreenToWorld(new Vector3(finger.X, finger.Y, depth));
        mGrip ??= _KeepsGrip
            ? _Camera.ScreenToWorld(_Camera.WorldToScreen(mFrom) with { Z = depth }) - place
            : Vector3.Zero;
        mWay ??= new WayToFinger(mFrom - place - pGrip);
        pSelectedObject!.Transform.Position = place + pGrip + mWay.Value.pLeft;
    }

    protected override void OnDisable() => DetachObjectFromPointer();

    protected override void OnDestroy()
    {
        TouchManager.OnFingerDownEvent -= OnFingerDown;
        TouchManager.OnFingerUpEvent -= OnFingerUp;
    }

    protected virtual void SelectDraggableItem(int inFingerID, Vector2 inPosition)
    {
        if (!pUIBlocked)
            AttachObjectToPointer(GetRayHitObject(FromBelow(inPosition)), inFingerID);
    }

    protected virtual void DropObject(Vector2 inScreenPos)
    {
        var dropped = pSelectedObject!;
        var target = FindTarget(dropped, inScreenPos);
        pTaps.LetGo();
        mGoal = null;
        Utilities.SetLayerRecursively(dropped, mSelectedObjectPrevLayer);
        pSelectedObject = null;
        pCurFingerID = -1;
        pObjectDroppedEvent?.Invoke(dropped, target);
    }

    /// <summary>
    /// Returns what lies below the finger or, unless that is a place, the place where the child sees the object: one that stands on the
    /// finger is above it.
    /// </summary>
    private SceneObject? FindTarget(SceneObject dropped, Vector2 finger)
    {
        var target = GetRayHitObject(finger);
        if (_PlaceHolderTag.Length == 0 || IsPlace(target) || dropped.Get<Collider>() is not { } body)
            return target;
        var seen = GetRayHitObject(_Camera!.WorldToScreen(body.WorldBox.Center).AsVector2());
        return IsPlace(seen) ? seen : target;

        bool IsPlace(SceneObject? found) => found != null && found.Tag == _PlaceHolderTag;
    }

    private Vector3 OnScreen(SceneObject thing) => _Camera!.WorldToScreen(thing.Transform.Position) with { Z = 0 };

    private void GoOn(Vector3 goal)
    {
        mFingerPos = Vector3.Lerp(mFingerPos, goal, Math.Min(Clock.Delta * CarrySpeed, 1));
        if (Vector3.Distance(mFingerPos, goal) < Arrived)
            DropObject(goal.AsVector2());
    }

    private bool IsDraggable([NotNullWhen(true)] SceneObject? inObject) =>
        inObject != null && inObject.Tag == _DragableObjectTag;

    /// <summary>
    /// Drops the selected object at the finger at once, even if it hasn't caught up yet: a quick child doesn't wait, and on a slow machine
    /// that takes long.
    /// </summary>
    private void Arrive(Vector3 finger)
    {
        mFingerPos = finger;
        mWay = default(WayToFinger);
        Follow();
        DropObject(finger.AsVector2());
    }

    protected static Vector2 FromBelow(Vector2 fromTop) => new(fromTop.X, Screen.Height - fromTop.Y);

    private void OnFingerDown(int inFingerID, Vector2 inPosition)
    {
        if (!IsActive)
            return;
        if (mGoal != null)
        {
            // A quick child picks up the next object while the first is still being carried.
            if (pSelectedObject == null || !IsDraggable(GetRayHitObject(FromBelow(inPosition))))
                return;
            Arrive(OnScreen(mGoal));
        }
        if (pIsDragging && !pTaps.IsResting(FromBelow(mFingerPos.AsVector2())))
            return;
        if (pSelectedObject != null)
        {
            // After a tap, this touch is for the object's place, or for another object to take instead.
            if (pTaps.pIsInHand)
            {
                pCurFingerID = inFingerID;
                pTaps.PressAgain(inPosition);
                ComeToFinger();
            }
            if (!IsDraggable(GetRayHitObject(FromBelow(inPosition))))
                return;
            DropObject(OnScreen(pSelectedObject).AsVector2());
        }
        SelectDraggableItem(inFingerID, inPosition);
        if (pSelectedObject != null)
            pTaps.Press(pSelectedObject, inPosition);
    }

    private void OnFingerUp(int inFingerID, Vector2 inPosition)
    {
        if (inFingerID != pCurFingerID || pSelectedObject == null)
            return;
        pPrevFingerID = inFingerID;
        if (!pTaps.Lift(pSelectedObject, inPosition))
            Arrive(new Vector3(FromBelow(inPosition), 0));
        else if (pTaps.FindPlace?.Invoke(pSelectedObject) is { } place)
            Carry(pSelectedObject, place);
        else
        {
            pTaps.Keep(pSelectedObject);
            if (TapOrDrag.IsPointerElsewhere(FromBelow(inPosition)))
                pCurFingerID = UIWidget.Nobody;
        }
    }

    // Selects an object and hides it from raycasts, so that they hit what lies below it.
    private void Carry(SceneObject item)
    {
        // A listener may have moved the selected object since it was picked up, so it keeps its start position.
        if (pSelectedObject != item)
            mFrom = item.Transform.Position;
        mWay = null;
        mGrip = null;
        pSelectedObject = item;
        pPickedPos = item.Transform.Position;
        mSelectedObjectPrevLayer = item.Layer;
        Utilities.SetLayerRecursively(item, Layers.IgnoreRaycast);
    }
}
