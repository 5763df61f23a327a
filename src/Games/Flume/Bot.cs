namespace ZVQMiniGames.Sorting.ConveyorBelt;

using DEZidaz.Tween;

/// <summary>
/// A tugboat that tows a raft with an answer card. It follows the path of one tile after another, until a box takes it over.
/// </summary>
public class Bot : Component
{
    /// <summary>Number of times that a boat refuses a wrong sign. After that it goes there, and comes back.</summary>
    public const int AllowedWrongAttempt = 1;

    /// <summary>Distance from the middle of the first tile to the boat's starting point, in meters.</summary>
    private const float Cave = 1.3f;

    /// <summary>Duration of the card's appearance or disappearance, in seconds.</summary>
    private const float CardTime = .4f;

    /// <summary>In meters per second.</summary>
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

    /// <summary>The boat is moving, or has reached a sign, the dial or an exit.</summary>
    public enum State
    {
        MOVE,
        SCAN,
        SWITCHERDIAL,
        EXIT,
    }

    /// <summary>Raised when the boat reaches a sign, the dial or an exit, with the tile behind it and the one ahead.</summary>
    public event Action<Bot, State, TileData, TileData?>? OnStateChanged;

    public State pCurrentState { get; private set; }
    public Answer? pAnswer { get; private set; }

    /// <summary>True once the boat has reached the dial and is no longer in the queue before it.</summary>
    public bool pEnteredInSwitcherDial { get; private set; }

    /// <summary>True if the boat gets a new card when it next sets out.</summary>
    [NotInScene]
    public bool pSetNewContent { get; set; } = true;

    /// <summary>True if the last sign was the right one.</summary>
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

    /// <summary>Sends the boat off with a card, from a tile that has a chute.</summary>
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

    /// <summary>Follows a path from its nearer end to the other one.</summary>
    public void Follow(WaypointPath path, Action atEnd) => GridManager.pInstance!.Follow(mFollower, path, atEnd);

    /// <summary>Calls an action at a waypoint of the path that the boat is following.</summary>
    public void DoAt(int waypoint, Action action) => mFollower.Waypoints[waypoint].Add(action);

    /// <summary>Called at the end of a tile: goes on to the next one, or into the box that stands there.</summary>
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

    /// <summary>Allows or forbids dragging the card, also by the boat itself.</summary>
    public void EnableContentHolderCollider(bool enable)
    {
        if (_ContentHolder != null)
            _ContentHolder.Get<BoxCollider>()!.Enabled = enable;
        foreach (var hull in _Engine.GetAllBelow<MeshCollider>())
            hull.Enabled = enable;
    }

    protected override void LateUpdate() => _ContentHolder.Transform.Rotation = _LookAtRotation;
}
