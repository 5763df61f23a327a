namespace ZVQMiniGames.SearchMode;

/// <summary>Telescope that shows a round part of the picture in the dark. It follows the finger.</summary>
public class Binoculars : ZVBehaviour
{
    /// <summary>
    /// Smoothing rate per second with which the telescope follows the finger, and width in pixels of the rim in which nothing can be
    /// tapped.
    /// </summary>
    private const float Speed = 9;
    private const float Rim = 20;

    /// <summary>Radius of the glass in pixels.</summary>
    public float _Radius = 217;
    public Vector2 _OffsetFromCursor;

    /// <summary>True while the telescope follows the finger.</summary>
    public bool _Track = true;

    /// <summary>Bounds for the center of the telescope.</summary>
    private Rect mPlayArea;
    private Vector2? mGoal;
    private int mActivatedFingerID = -1;

    /// <summary>Bounding box of the glass.</summary>
    public Rect pArea => new(Transform.Position.X - _Radius, Transform.Position.Y - _Radius, _Radius * 2, _Radius * 2);

    /// <summary>Sets the area that the glass can't leave.</summary>
    public void SetPlayArea(Rect area) =>
        mPlayArea = new Rect(area.X + _Radius, area.Y + _Radius, area.Width - _Radius * 2, area.Height - _Radius * 2);

    public void EnableTracking() => _Track = true;

    public void LookAt(Vector3 place) =>
        mGoal = Vector2.Clamp(new Vector2(place.X, place.Y), mPlayArea.Min, mPlayArea.Max);

    public bool Covers(Vector2 point) => IsActive && Vector2.Distance(point, pArea.Center) < _Radius - Rim;

    protected override void Start()
    {
        TouchManager.Init();
        TouchManager.OnFingerDownEvent += OnFingerDown;
        TouchManager.OnTouchMoveEvent += OnFingerMove;
        TouchManager.OnFingerUpEvent += OnFingerUp;
    }

    protected override void OnDestroy()
    {
        TouchManager.OnFingerDownEvent -= OnFingerDown;
        TouchManager.OnTouchMoveEvent -= OnFingerMove;
        TouchManager.OnFingerUpEvent -= OnFingerUp;
    }

    protected override void LateUpdate()
    {
        if (
            _Track
            && mActivatedFingerID >= 0
            && UI._GlobalExclusiveUI == null
            && ZVInput.GetFingerOrMousePos(mActivatedFingerID) is { } finger
        )
            LookAt(finger + new Vector3(_OffsetFromCursor, 0));
        if (mGoal is { } goal)
            Transform.Position = Vector3.Lerp(
                Transform.Position,
                new Vector3(goal, Transform.Position.Z),
                Math.Min(Speed * Clock.Delta, 1)
            );
    }

    /// <summary>Ignores a finger that has gone down on a button.</summary>
    private void OnFingerDown(int fingerID, Vector2 position)
    {
        if (!TouchManager.pInstance!.TouchStartedOnUI(fingerID))
            mActivatedFingerID = fingerID;
    }

    /// <summary>Lets a finger go on that pulls the telescope while the other hand taps the screen or lies on it.</summary>
    private bool OnFingerMove(int fingerID, Vector2 position)
    {
        if (
            !Inputs.IsResting(fingerID)
            && ZVInput.GetTouchByFingerID(mActivatedFingerID)?.phase is not (TouchPhase.Began or TouchPhase.Moved)
        )
            OnFingerDown(fingerID, position);
        return true;
    }

    private void OnFingerUp(int fingerID, Vector2 position)
    {
        if (fingerID == mActivatedFingerID)
            mActivatedFingerID = -1;
    }
}
