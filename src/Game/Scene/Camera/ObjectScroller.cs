namespace DEZidaz;

/// <summary>
/// Drag scrolling of a map or a camera over the ground: it glides on after the release (kinetic scrolling) and stays within its boundary.
/// </summary>
public class ObjectScroller : Component
{
    /// <summary>Object to move; this one if null.</summary>
    public Transform? _Transform;
    public bool _Horizontal;
    public bool _Vertical;
    public Collider? _Boundary;
    public bool _IsInverted;

    /// <summary>Speed in units per second for each pixel that a finger moves in a tick.</summary>
    public float _Senstivity = 1;

    /// <summary>Speed lost per second after the release.</summary>
    public float _BrakeForce = 5;
    public float _MaxDragSpeed = 10;

    /// <summary>Squared distance in pixels below which a finger counts as resting.</summary>
    public int _DragThreshold = 5;
    public SceneObject? _MessageObject;

    /// <summary>Set by code to block scrolling.</summary>
    [NotInScene]
    public bool _ShouldRestrict;

    private string m_ObstacleTag;
    private float m_ObstacleRayDistance;

    private float mHorizontalVelocity;
    private float mVerticalVelocity;
    private bool mAutoScroll = true;
    private Vector2 mDirection;
    private int mFingerDragFrame;

    // Last position of each finger, so that a thumb that only holds the screen doesn't scroll.
    private readonly Dictionary<int, Vector2> mOldPositions = [];
    private int mPullingFinger;
    private readonly HashSet<Component> mHolders = [];

    /// <summary>Speeds along x and z without the direction, so never below 0.</summary>
    public Vector2 pVelocity => new(mHorizontalVelocity, mVerticalVelocity);

    /// <summary>True while a finger drags the object.</summary>
    public bool pIsPulled { get; private set; }

    /// <summary>Blocks scrolling as long as at least one component holds the object, because a finger is busy with something else.</summary>
    public void Hold(Component holder, bool isHeld)
    {
        if (isHeld ? mHolders.Add(holder) : mHolders.Remove(holder))
            Enabled = mHolders.Count == 0;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        if (_Transform == null)
            _Transform = Transform;
        TouchManager.Init();
        TouchManager.OnFingerDownEvent += OnFingerDown;
        TouchManager.OnTouchEvent += OnTouch;
        TouchManager.OnFingerUpEvent += OnFingerUp;
    }

    protected override void Update()
    {
        if (_ShouldRestrict)
            return;
        if (mAutoScroll)
            SetVelocity(pVelocity - new Vector2(_BrakeForce * Clock.Delta));
        if (pVelocity != default)
            Step(_Transform!);
    }

    protected override void OnDisable()
    {
        mAutoScroll = pIsPulled = false;
        SetVelocity(default);
    }

    protected override void OnDestroy()
    {
        TouchManager.OnFingerDownEvent -= OnFingerDown;
        TouchManager.OnTouchEvent -= OnTouch;
        TouchManager.OnFingerUpEvent -= OnFingerUp;
    }

    private void OnFingerDown(int fingerID, Vector2 position)
    {
        mOldPositions[fingerID] = position;
        if (!pIsPulled)
            mPullingFinger = fingerID;
    }

    private void OnTouch(int fingerID, Vector2 position)
    {
        if (!IsTouchedByMe(fingerID))
            return;
        if (mFingerDragFrame == Clock.Tick)
        {
            // Another finger has already scrolled in this tick.
            mOldPositions[fingerID] = position;
            return;
        }
        var way = position - mOldPositions.GetValueOrDefault(fingerID, position);
        if (way.LengthSquared() < _DragThreshold)
        {
            // The old position stays, so that slow movement adds up.
            if (fingerID == mPullingFinger)
                SetVelocity(default);
            return;
        }
        mFingerDragFrame = Clock.Tick;
        mPullingFinger = fingerID;
        pIsPulled = true;
        mAutoScroll = false;
        var side = _IsInverted ? -1 : 1;
        mDirection = new Vector2(way.X < 0 ? side : -side, way.Y < 0 ? -side : side);
        SetVelocity(new Vector2(_Horizontal ? MathF.Abs(way.X) : 0, _Vertical ? MathF.Abs(way.Y) : 0));
        mOldPositions[fingerID] = position;
    }

    private void OnFingerUp(int fingerID, Vector2 position)
    {
        if (fingerID != mPullingFinger)
            return;
        pIsPulled = false;
        if (IsTouchedByMe(fingerID))
            mAutoScroll = true;
    }

    private bool IsTouchedByMe(int fingerID) => IsActive && TouchManager.pInstance?.TouchStartedOnUI(fingerID) != true;

    private void SetVelocity(Vector2 speeds)
    {
        mHorizontalVelocity = Math.Clamp(speeds.X, 0, _MaxDragSpeed);
        mVerticalVelocity = Math.Clamp(speeds.Y, 0, _MaxDragSpeed);
    }

    private void Step(Transform moved)
    {
        var way =
            new Vector3(mHorizontalVelocity * mDirection.X, 0, mVerticalVelocity * mDirection.Y)
            * _Senstivity
            * Clock.Delta;
        var place = moved.LocalPosition + way;
        if (IsBlocked(moved.LocalPosition, way))
        {
            SetVelocity(default);
            return;
        }
        if (_Boundary != null)
        {
            var min = _Boundary.WorldBox.Min;
            var max = _Boundary.WorldBox.Max;
            place = place with { X = Math.Clamp(place.X, min.X, max.X), Z = Math.Clamp(place.Z, min.Z, max.Z) };
        }
        moved.LocalPosition = place;
        if (_MessageObject != null)
            _MessageObject.Send("OnObjectScroll", mDirection);
    }

    private bool IsBlocked(Vector3 from, Vector3 way) =>
        m_ObstacleTag.Length > 0
        && way != default
        && PhysicsWorld.Ray(new Ray(from, way), out var hit, m_ObstacleRayDistance)
        && hit.Collider.Owner.Tag == m_ObstacleTag;
}
