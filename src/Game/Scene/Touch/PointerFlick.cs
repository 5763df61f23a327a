namespace DEZidaz;

/// <summary>Detects flicks: quick strokes of a finger.</summary>
public class PointerFlick : Component
{
    private const float ScreenWidth = 1024;

    /// <summary>Shortest length of a flick in pixels, for a screen that is 1024 pixels wide.</summary>
    public float _MinDragThreshold = 10;
    public float _MaxAllowedDurationForFlick = .5f;

    private Vector2 mDragStartPosition;
    private double mDragStartTime;
    private int mLatestPointerID = -1;

    public delegate void FlickHandler(Vector2 start, Vector2 end, Vector2 delta);

    /// <summary>Raised with positions in pixels from the lower left.</summary>
    public event FlickHandler? OnFlick;

    protected override void Start()
    {
        base.Start();
        TouchManager.Init();
        TouchManager.OnFingerUpEvent += OnFingerUp;
        TouchManager.OnFingerDownEvent += OnFingerDown;
        _MinDragThreshold *= Screen.Width / ScreenWidth;
    }

    protected override void OnDestroy()
    {
        TouchManager.OnFingerUpEvent -= OnFingerUp;
        TouchManager.OnFingerDownEvent -= OnFingerDown;
    }

    private void OnFingerDown(int fingerID, Vector2 position)
    {
        mDragStartPosition = Upwards(position);
        mDragStartTime = Clock.Real;
        mLatestPointerID = fingerID;
    }

    private void OnFingerUp(int fingerID, Vector2 position)
    {
        if (fingerID != mLatestPointerID)
            return;
        mLatestPointerID = -1;
        var end = Upwards(position);
        var delta = end - mDragStartPosition;
        if (
            delta.LengthSquared() > _MinDragThreshold * _MinDragThreshold
            && Clock.Real - mDragStartTime < _MaxAllowedDurationForFlick
        )
            OnFlick?.Invoke(mDragStartPosition, end, delta);
    }

    // Touch positions count from the top.
    private static Vector2 Upwards(Vector2 position) => position with { Y = Screen.Height - position.Y };
}
