namespace DEZidaz;

/// <summary>Lets the child carry things of the scene with a finger, and tells where they were dropped.</summary>
public class DragDropController : Component
{
    private const float Reach = 100;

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
    private int mFingerID = -1;
    private Vector3 mFingerPos;

    public delegate void ObjectSelect(SceneObject inObject);

    public delegate void ObjectDrop(SceneObject inDropped, SceneObject? inTarget);

    public ObjectSelect? pObjectSelectedEvent { get; set; }
    public ObjectDrop? pObjectDroppedEvent { get; set; }
    [NotInScene] public SceneObject? pSelectedObject { get; set; }
    public Vector3 pPickedPos { get; set; }
    public int pPrevFingerID { get; set; } = -1;
    public int pCurFingerID => mFingerID;
    public bool pUIBlocked => _AllowUIBlock && UI._GlobalExclusiveUI != null;

    /// <summary>The position counts from the lower left.</summary>
    public SceneObject? GetRayHitObject(Vector2 inScreenPos)
    {
        if (_Camera == null) return null;
        if (_Is3D) return PhysicsWorld.Ray(_Camera.ScreenRay(inScreenPos), out var hit, Reach, _LayerMask) ? hit.Collider.Owner : null;
        var point = _Camera.ScreenToWorld(new Vector3(inScreenPos, 0));
        var below = FlatWorld.At(new Vector2(point.X, point.Y), _LayerMask);
        return below == null ? null : below.Owner;
    }

    public void AttachObjectToPointer(SceneObject? inObject, int inFingerID)
    {
        if (inObject == null || inFingerID < 0 || inObject.Tag != _DragableObjectTag) return;
        Carry(inObject);
        mFingerID = inFingerID;
        mFingerPos = ZVInput.GetFingerOrMousePos(inFingerID) ?? default;
        pObjectSelectedEvent?.Invoke(inObject);
    }

    public void UpdateSelectedItem(SceneObject inObject)
    {
        if (pSelectedObject != null) Utilities.SetLayerRecursively(pSelectedObject, mSelectedObjectPrevLayer);
        Carry(inObject);
    }

    /// <summary>Drops it where the finger was last.</summary>
    public void DetachObjectFromPointer()
    {
        if (pSelectedObject != null) DropObject(new Vector2(mFingerPos.X, mFingerPos.Y));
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
        if (pSelectedObject == null || _Camera == null) return;
        if (pUIBlocked)
        {
            DetachObjectFromPointer();
            return;
        }
        if (ZVInput.GetFingerOrMousePos(mFingerID) is not { } finger) return;
        mFingerPos = finger;
        var picked = _OffsetAxis switch { OffsetAxis.X => pPickedPos.X, OffsetAxis.Y => pPickedPos.Y, _ => pPickedPos.Z };
        var depth = MathF.Abs(_Offset + _Camera.Transform.Position.Z - picked);
        var isOutside = finger.X < 0 || finger.Y < 0 || finger.X > Screen.Width || finger.Y > Screen.Height;
        if (!_IsRestrictObjectOnScreen || !isOutside) pSelectedObject.Transform.Position = _Camera.ScreenToWorld(new Vector3(finger.X, finger.Y, depth));
    }

    protected override void OnDisable() => DetachObjectFromPointer();

    protected override void OnDestroy()
    {
        TouchManager.OnFingerDownEvent -= OnFingerDown;
        TouchManager.OnFingerUpEvent -= OnFingerUp;
    }

    protected virtual void SelectDraggableItem(int inFingerID, Vector2 inPosition)
    {
        if (!pUIBlocked) AttachObjectToPointer(GetRayHitObject(FromBelow(inPosition)), inFingerID);
    }

    protected virtual void DropObject(Vector2 inScreenPos)
    {
        var target = GetRayHitObject(inScreenPos);
        var dropped = pSelectedObject!;
        Utilities.SetLayerRecursively(dropped, mSelectedObjectPrevLayer);
        (pSelectedObject, mFingerID) = (null, -1);
        pObjectDroppedEvent?.Invoke(dropped, target);
    }

    private static Vector2 FromBelow(Vector2 fromTop) => new(fromTop.X, Screen.Height - fromTop.Y);

    private void OnFingerDown(int inFingerID, Vector2 inPosition)
    {
        if (pSelectedObject == null && IsActive) SelectDraggableItem(inFingerID, inPosition);
    }

    private void OnFingerUp(int inFingerID, Vector2 inPosition)
    {
        if (inFingerID != mFingerID || pSelectedObject == null) return;
        pPrevFingerID = inFingerID;
        DropObject(FromBelow(inPosition));
    }

    // It must not hide what lies below it.
    private void Carry(SceneObject item)
    {
        pSelectedObject = item;
        pPickedPos = item.Transform.Position;
        mSelectedObjectPrevLayer = item.Layer;
        Utilities.SetLayerRecursively(item, Layers.IgnoreRaycast);
    }
}
