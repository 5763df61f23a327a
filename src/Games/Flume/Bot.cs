namespace ZVQMiniGames.Sorting.ConveyorBelt;

using DEZidaz.Tween;

/// <summary>A tug with a raft behind it, and on the raft a card to deliver. It finds its way from tile to tile, until a box takes it in.</summary>
public class Bot : Component
{
    /// <summary>So many wrong signs a boat refuses; then it goes there, and comes back.</summary>
    public const int AllowedWrongAttempt = 1;

    /// <summary>Metres from the middle of its first tile to where it comes from.</summary>
    private const float Cave = 1.3f;

    /// <summary>Seconds in which the card is put up or put away.</summary>
    private const float CardTime = .4f;

    /// <summary>Metres a second.</summary>
    public float _Speed = 1;
    public SceneObject _Engine;
    public SceneObject _ContentHolder;
    public ContentDisplayer? _ContentDisplayer;
    public ParentFollow? _Compartment;

    /// <summary>Rotation of the card, which stays the same while the boat turns.</summary>
    public Quaternion _LookAtRotation;

    private TileData[,] mGrid = null!;
    private (int X, int Y) mCurrentIndex;
    private PathFollower mFollower = null!;
    private Vector3 mCardSize;

    public enum State
    {
        MOVE,
        SCAN,
        SWITCHERDIAL,
        EXIT,
    }

    /// <summary>Between two tiles: the one behind the boat and the one before it.</summary>
    public event Action<Bot, State, TileData, TileData?>? OnStateChanged;

    public State pCurrentState { get; private set; }
    public Answer? pAnswer { get; private set; }

    /// <summary>It is past the queue before the dial.</summary>
    public bool pEnteredInSwitcherDial { get; private set; }

    /// <summary>It takes a new card when it sets out again.</summary>
    [NotInScene]
    public bool pSetNewContent { get; set; } = true;

    /// <summary>The last sign was the right one.</summary>
    [NotInScene]
    public bool pPickedAsCorrect { get; set; }

    [NotInScene]
    public int pWrongAttemptCount { get; set; }

    protected override void OnCreate()
    {
        mFollower = _Engine.Get<PathFollower>()!;
        mFollower.Speed = _Speed;
        mCardSize = _ContentHolder.Transform.LocalScale;
    }

    /// <summary>Sets out with a card from a tile that has a chute.</summary>
    public void Init(
        TileData[,] grid,
        Answer answer,
        (int X, int Y) startTileIndex,
        Action<Bot, State, TileData, TileData?> onStatechanged
    )
    {
        pAnswer = answer;
        pEnteredInSwitcherDial = false;
        if (_ContentDisplayer == null)
            ZVDebug.Log("The variable _ContentDisplayer of Bot has not been assigned. " + Name);
        else
            _ContentDisplayer.SetDisplayContent(answer);
        mGrid = grid;
        mCurrentIndex = startTileIndex;
        OnStateChanged = onStatechanged;
        var start = grid[startTileIndex.X, startTileIndex.Y];
        var into = start._ChuteChildObject!.Transform.Forward;
        _Engine.Transform.Position = start.Transform.Position - into * Cave;
        _Engine.Transform.Forward = into;
        MoveOnTile(startTileIndex);
        Owner.Active = true;
        if (_Compartment != null)
            _Compartment.Init();
        pWrongAttemptCount = 0;
        Tween.ScaleTo(_ContentHolder, Vector3.Zero, mCardSize, new TweenParam(CardTime, EaseType.EaseOutBack));
    }

    public void MoveOnTile(TileData tile) => MoveOnTile(GridManager.pInstance!.GetIndex(tile));

    public void MoveOnTile((int X, int Y) index)
    {
        pCurrentState = State.MOVE;
        mCurrentIndex = index;
        Follow(mGrid[index.X, index.Y]._Path!, OnMovementDone);
    }

    /// <summary>From the nearer end of a path to the other one.</summary>
    public void Follow(WaypointPath path, Action atEnd) => GridManager.pInstance!.Follow(mFollower, path, atEnd);

    /// <summary>Also does something on the way, at a point of the path that it follows.</summary>
    public void DoAt(int waypoint, Action action) => mFollower.Waypoints[waypoint].Add(action);

    /// <summary>The end of a tile: on to the next, or into what stands there.</summary>
    public void OnMovementDone()
    {
        var current = mGrid[mCurrentIndex.X, mCurrentIndex.Y];
        var next = GridManager.pInstance!.GetNextTileToMove(current._Path!.GetPoint(mFollower.Waypoint), mCurrentIndex);
        var state =
            current._ChuteType == TileData.Exit
                ? State.EXIT
                : next.OrNull()?._TileType switch
                {
                    TileData.SwitcherDial => State.SWITCHERDIAL,
                    TileData.AnswerScanner => State.SCAN,
                    _ => State.MOVE,
                };
        if (state == State.SWITCHERDIAL)
            pEnteredInSwitcherDial = true;
        if (state == State.MOVE)
        {
            MoveOnTile(next!);
            return;
        }
        pCurrentState = state;
        if (state != State.EXIT || current._ChuteChildObject == null)
        {
            OnStateChanged?.Invoke(this, state, current, next);
            return;
        }
        Tween.ScaleTo(_ContentHolder, mCardSize, Vector3.Zero, new TweenParam(CardTime, EaseType.EaseInBack));
        Follow(current._ChuteChildObject.Get<TileData>()!._Path!, () =>
            OnStateChanged?.Invoke(this, state, current, next)
        );
    }

    public void Pause(bool pause)
    {
        if (pause)
            mFollower.Pause();
        else
            mFollower.Resume();
        if (_Compartment != null)
            _Compartment.Pause(pause);
    }

    /// <summary>Whether the card can be dragged.</summary>
    public void EnableContentHolderCollider(bool enable)
    {
        if (_ContentHolder != null)
            _ContentHolder.Get<BoxCollider>()!.Enabled = enable;
    }

    protected override void LateUpdate() => _ContentHolder.Transform.Rotation = _LookAtRotation;
}
