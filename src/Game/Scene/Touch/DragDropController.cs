namespace DEZidaz;

using System.Diagnostics.CodeAnalysis;

/// <summary>Lets the child carry things of the scene with a finger, or tap them to the same end, and tells where they were dropped.</summary>
public class DragDropController : Component
{
    private const float Reach = 100;

    /// <summary>Parts of the way to the place of a tapped thing in a second, and pixels within which it has come there.</summary>
    private const float CarrySpeed = 9;
    private const float Arrived = 4;

    public bool _Is3D;
    public Camera? _Camera;
    public OffsetAxis _OffsetAxis = OffsetAxis.Z;
    public float _Offset = 1;
    public string _DragableObjectTag = "";
    public LayerMask _LayerMask;
    public bool _IsRestrictObjectOnScreen;

    /// <summary>A modal screen ends the drag.</summary>
    public bool _AllowUIBlock = true;
    public string _PlaceHolderTag = "";

    private int mSelectedObjectPrevLayer;
    private Vector3 mFingerPos;
    private SceneObject? mGoal;

    /// <summary>Where the selected thing lay, and its way from there, which begins when it follows for the first time.</summary>
    private Vector3 mFrom;
    private WayToFinger? mWay;

    public delegate void ObjectSelect(SceneObject inObject);

    public delegate void ObjectDrop(SceneObject inDropped, SceneObject? inTarget);

    public ObjectSelect? pObjectSelectedEvent { get; set; }
    public ObjectDrop? pObjectDroppedEvent { get; set; }

    [NotInScene]
    public SceneObject? pSelectedObject { get; set; }
    public TapOrDrag pTaps { get; } = new();
    public Vector3 pPickedPos { get; set; }
    public int pPrevFingerID { get; set; } = -1;
    public int pCurFingerID { get; private set; } = -1;

    /// <summary>What was only tapped lies in the hand, while fingers are free.</summary>
    public bool pIsDragging => pSelectedObject != null && !pTaps.pIsInHand;
    public bool pUIBlocked => _AllowUIBlock && UI._GlobalExclusiveUI != null;

    /// <summary>The position counts from the lower left.</summary>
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

    /// <summary>Brings a thing to a place as a finger would.</summary>
    public void Carry(SceneObject inObject, SceneObject inPlace)
    {
        if (pSelectedObject != inObject)
        {
            // Another thing in the hand is dropped first, since no finger would let go of it any more.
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

    /// <summary>Drops it where the finger was last.</summary>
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
        // What is carried may be destroyed on the way, and so may its place.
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
        else if (ZVInput.GetFingerOrMousePos(pCurFingerID) is { } touched)
            mFingerPos = touched;
        if (pSelectedObject == null)
            return;
        Follow();
    }

    /// <summary>The selected thing comes to the finger from where it is now.</summary>
    protected void ComeToFinger()
    {
        mFrom = pSelectedObject!.Transform.Position;
        mWay = null;
    }

    /// <summary>The selected thing is where the finger is, or on its way there.</summary>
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
        mWay ??= new WayToFinger(mFrom - place);
        pSelectedObject!.Transform.Position = place + mWay.Value.pLeft;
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
        var target = GetRayHitObject(inScreenPos);
        var dropped = pSelectedObject!;
        pTaps.LetGo();
        mGoal = null;
        Utilities.SetLayerRecursively(dropped, mSelectedObjectPrevLayer);
        pSelectedObject = null;
        pCurFingerID = -1;
        pObjectDroppedEvent?.Invoke(dropped, target);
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

    /// <summary>Drops it there at once. A quick hand is there before the thing has come to it, and on a slow computer the last bit is long.</summary>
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
            // A quick child takes the next thing while the first is on its way.
            if (pSelectedObject == null || !IsDraggable(GetRayHitObject(FromBelow(inPosition))))
                return;
            Arrive(OnScreen(mGoal));
        }
        if (pIsDragging && !pTaps.IsResting(FromBelow(mFingerPos.AsVector2())))
            return;
        if (pSelectedObject != null)
        {
            // Its place is touched, or another thing that shall come along instead.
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
            pTaps.Keep(pSelectedObject);
    }

    // It must not hide what lies below it.
    private void Carry(SceneObject item)
    {
        // Whoever hears that it was taken may have moved it since.
        if (pSelectedObject != item)
            mFrom = item.Transform.Position;
        mWay = null;
        pSelectedObject = item;
        pPickedPos = item.Transform.Position;
        mSelectedObjectPrevLayer = item.Layer;
        Utilities.SetLayerRecursively(item, Layers.IgnoreRaycast);
    }
}
