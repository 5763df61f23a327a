namespace ZVQMiniGames.SearchMode;

/// <summary>A telescope in the dark. It goes where a finger is, or was last.</summary>
public class Binoculars : ZVBehaviour
{
    /// <summary>Parts of the way in a second; and what lies nearer than this to the edge of the glass can't be tapped yet.</summary>
    private const float Speed = 9;
    private const float Rim = 20;

    /// <summary>Pixels from the middle to the edge of the glass.</summary>
    public float _Radius = 217;
    public Vector2 _OffsetFromCursor;

    /// <summary>Follows the finger.</summary>
    public bool _Track = true;

    /// <summary>Where the middle of the telescope can go.</summary>
    private Rect mPlayArea;
    private Vector2? mGoal;
    private int mActivatedFingerID = -1;

    /// <summary>What lies round the glass.</summary>
    public Rect pArea => new(Transform.Position.X - _Radius, Transform.Position.Y - _Radius, _Radius * 2, _Radius * 2);

    /// <summary>The glass stays within it.</summary>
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
        TouchManager.OnFingerUpEvent += OnFingerUp;
    }

    protected override void OnDestroy()
    {
        TouchManager.OnFingerDownEvent -= OnFingerDown;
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

    /// <summary>A finger on a button means the button.</summary>
    private void OnFingerDown(int fingerID, Vector2 position)
    {
        if (!TouchManager.pInstance!.TouchStartedOnUI(fingerID))
            mActivatedFingerID = fingerID;
    }

    private void OnFingerUp(int fingerID, Vector2 position)
    {
        if (fingerID == mActivatedFingerID)
            mActivatedFingerID = -1;
    }
}
