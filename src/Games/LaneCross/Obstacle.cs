namespace ZVQMiniGames.LaneCross;

/// <summary>An obstacle on a lane. The lane's controller moves it, and is told when it has left the screen.</summary>
public class Obstacle : ZVBehaviour
{
    public const string OBSTACLE_TAG = "Obstacle";

    public LevelData.MoveDirection _MovementDirection;

    /// <summary>Animation of the moving obstacle. Each one starts at a random point, so that no two are in step.</summary>
    public string _AnimName = "";

    /// <summary>World units per second along its own x axis.</summary>
    public float pSpeed;

    private Animator? mAnimator;
    private int mVisibleRenders;
    private bool mReset;

    public delegate void OnObstacleBecameInvisible(Transform obstacle, int lane);

    /// <summary>Raised when it has crossed the screen or, if it goes back and forth, when it has come to an edge.</summary>
    public event OnObstacleBecameInvisible? pOnBecameInvisible;

    public int pLaneIndex { get; set; }

    protected override void Start()
    {
        if (_AnimName.Length > 0 && Get<Animator>() is { } animator)
        {
            mAnimator = animator;
            animator.Play(_AnimName, 0, Chance.Value);
        }
        foreach (var renderer in Owner.GetAllBelow<Renderer>())
        {
            var reporter = renderer.Get<ObjectVisibility>();
            if (reporter == null)
                reporter = renderer.Owner.Add<ObjectVisibility>();
            reporter.OnVisibilityChanged += OnChildVisibilityChanged;
        }
    }

    /// <param name="factor">1 for its usual speed, 0 to stand still.</param>
    public void Translate(float factor)
    {
        if (mAnimator != null)
            mAnimator.Speed = MathF.Abs(pSpeed) * factor;
        var way = pSpeed * factor * Clock.Delta;
        Transform.Move(new Vector3(way, 0, 0));
        if (_MovementDirection != LevelData.MoveDirection.LEFT_N_RIGHT || Camera.Main == null)
            return;
        var edge = LaneView.Corner.X - (collider2D == null ? 0 : collider2D.WorldBox.Extents.X);
        if (Transform.Position.X * pSpeed > 0 && MathF.Abs(Transform.Position.X) > edge)
            pOnBecameInvisible?.Invoke(Transform, pLaneIndex);
    }

    /// <summary>
    /// Called when the lane is cleared: the obstacle leaves for good, or doesn't appear at all if it is still off screen.
    /// </summary>
    public void Reset()
    {
        mReset = true;
        if (mVisibleRenders == 0)
            Owner.Active = false;
    }

    private void OnChildVisibilityChanged(bool isVisible)
    {
        mVisibleRenders += isVisible ? 1 : -1;
        if (mVisibleRenders == 0 && !mReset && _MovementDirection != LevelData.MoveDirection.LEFT_N_RIGHT)
            pOnBecameInvisible?.Invoke(Transform, pLaneIndex);
    }
}
