namespace ZVQMiniGames.Sorting.ConveyorBelt;

using DEZidaz.Tween;

/// <summary>
/// The dial: the pool in which each boat waits until the child has chosen a sign. It then opens the gate that leads there.
/// </summary>
public class SwitcherDial : FourTileBox
{
    /// <summary>Scale of a boat while it waits.</summary>
    private const float Growth = 1.5f;
    private const float GrowTime = .2f;
    private const float ShrinkTime = .5f;

    /// <summary>Additional distance to the raft behind a boat of that size, in meters.</summary>
    private const float Room = .42f;

    /// <summary>Seconds until the raft has passed the gate as well.</summary>
    private const float RaftTime = .6f;

    /// <summary>The names of the gates' doors begin with this.</summary>
    public string _GateMeshName = "Door";

    /// <summary>Movement of a door that sinks, and comes up again behind the boat.</summary>
    public TweenParam _TweenParam = new(3);
    public SoundClip? _ReachedCenterSFX;

    private readonly List<GateRef> mGateRef = [];

    /// <summary>Repeated taps on the same wrong sign count as one mistake.</summary>
    private readonly Mistakes mRefused = new();
    private bool mIsPlayerScaling;

    public delegate void OnWrongAnswerAttempted();

    /// <summary>Raised when a boat is sent off, with the tile over which it leaves and whether that is right.</summary>
    public event Action<SwitcherDial, TileData, bool, Bot>? OnExitPathSelected;

    /// <summary>Raised when a boat refuses to go to a wrong sign.</summary>
    public event OnWrongAnswerAttempted? OnWrongAnswerAttempt;

    public event Action<Bot>? OnPlayerReachedCenter;

    /// <summary>True while the child can choose a sign.</summary>
    public bool pIsWaiting => mIsPlayerEntered && !mIsPlayerScaling;

    protected override void OnDestroy() => GameManager.OnSwitcherDialEnter -= OnEnterFourTileBox;

    public void Init(Action<SwitcherDial, TileData, bool, Bot> onExitPathSelected)
    {
        GameManager.OnSwitcherDialEnter += OnEnterFourTileBox;
        OnExitPathSelected += onExitPathSelected;
        EnableValidGates();
    }

    /// <summary>Opens the gates toward all flumes around the dial, and lets their water flow.</summary>
    public void EnableValidGates()
    {
        var grid = GridManager.pInstance!;
        var own = Get<TileData>()!;
        own.SetUVScrollDirection(1);
        List<TileData> exits = [];
        List<TileData> entries = [];
        grid.SwitcherDialValidExitTiles(own, exits, entries);
        foreach (var exit in exits)
        {
            FindNearestGateAndPlug(exit, out var gate, out var plug);
            var scanner = grid.GetAnswerScanner(grid.GetFarEnd(grid.GetPlaceBeside(exit, own), exit._Path!), exit);
            if (scanner.OrNull() is { _IsLinkedTile: true })
                scanner = scanner!._LinkedTileObject!.Get<TileData>();
            mGateRef.Add(new GateRef(gate!, exit, scanner));
            if (scanner != null)
                scanner.Get<ObjectClickable>()!._MessageObject = Owner;
            SetUVScrollDirectionFor(TileData.Exit, false, exit, gate!.Transform.Position);
            gate.Active = true;
            plug!.Active = false;
        }
        foreach (var entry in entries)
        {
            FindNearestGateAndPlug(entry, out var gate, out var plug);
            mGateRef.Add(new GateRef(gate!, entry, null));
            SetUVScrollDirectionFor(TileData.Entry, true, entry, gate!.Transform.Position);
            plug!.Active = false;
        }
    }

    public override bool OnEnterFourTileBox(Bot bot, TileData currentTile, TileData entryTile)
    {
        if (!base.OnEnterFourTileBox(bot, currentTile, entryTile))
            return true;
        // The previous boat may have been removed while it was waiting here.
        mIsPlayerEntered = mIsPlayerScaling = false;
        mPathToMove = FindPath(mGateRef.Find(one => one._ExitTile == currentTile)!._Gate);
        MoveOnPath(() => StartRoutine(Wait()));
        return true;
    }

    public override void OnPlayerReachedToCenter(Bot player)
    {
        base.OnPlayerReachedToCenter(player);
        player.Pause(true);
        Effects.Play(_ReachedCenterSFX);
        ScaleUpBoat();
        player.EnableContentHolderCollider(true);
        OnPlayerReachedCenter?.Invoke(player);
    }

    /// <summary>Called when the child has chosen a sign, by a tap or by dropping the boat's card on it.</summary>
    public void OnClick(SceneObject selectedAnswerScanner)
    {
        if (
            !pIsWaiting
            || mBot == null
            || mGateRef.Find(one => one._AnswerScanner != null && one._AnswerScanner.Owner == selectedAnswerScanner)
                is not { } gateRef
        )
            return;
        var bot = mBot;
        var scanner = selectedAnswerScanner.Get<AnswerScanner>()!;
        var isRight = IsSelectedAnswerCorrect(scanner);
        if (!isRight && mRefused.IsEcho((bot, scanner)))
            return;
        if (!isRight && bot.pWrongAttemptCount < Bot.AllowedWrongAttempt)
        {
            bot.pWrongAttemptCount++;
            mRefused.Add((bot, scanner));
            OnWrongAnswerAttempt?.Invoke();
            return;
        }
        mExitTile = gateRef._ExitTile;
        mPathToMove = FindPath(gateRef._Gate);
        mIsPlayerEntered = false;
        // This comes first, as the task may be spoken next and has to follow it.
        scanner.PlayPrompt();
        OnExitPathSelected?.Invoke(this, mExitTile, isRight, bot);
        OpenGate(gateRef._Gate);
        bot.Pause(false);
        bot.EnableContentHolderCollider(false);
    }

    public bool IsSelectedAnswerCorrect(AnswerScanner answerScanner) => answerScanner.IsCorrectAnswer(mBot!.pAnswer);

    public void OpenGate(SceneObject gate)
    {
        var door = FindDoor(gate);
        Tween.MoveLocalBy(door, Vector3.Zero, -Vector3.UnitY, _TweenParam);
        ScaleDownBoat();
    }

    /// <summary>Makes the water along a way flow away from the dial or toward it.</summary>
    public void SetUVScrollDirectionFor(string destination, bool reverseDirection, TileData currentTile, Vector3 pos)
    {
        var tiles = new List<TileData> { currentTile };
        GridManager.pInstance!.GetPath(
            GridManager.pInstance.GetFarEnd(pos, currentTile._Path!),
            currentTile,
            tiles,
            destination
        );
        foreach (var tile in tiles)
            tile.SetUVScrollDirection(IsReverse(tile, ref pos) == reverseDirection ? 1 : -1);
    }

    /// <summary>
    /// True if a boat from this position goes through the tile from its last point to its first. Moves the position to the far end of the
    /// tile.
    /// </summary>
    public bool IsReverse(TileData tile, ref Vector3 pos)
    {
        var isReverse = GridManager.pInstance!.IsReversePath(pos, tile._Path!);
        pos = GridManager.pInstance.GetFarEnd(pos, tile._Path!);
        return isReverse;
    }

    public void ScaleUpBoat() => Scale(Growth, Room, GrowTime);

    public void ScaleDownBoat() => Scale(1, 0, ShrinkTime);

    protected override void Leave(Bot bot, TileData exit)
    {
        base.Leave(bot, exit);
        var door = FindDoor(mGateRef.Find(one => one._ExitTile == exit)!._Gate);
        Tween.MoveLocalBy(
            door,
            -Vector3.UnitY,
            Vector3.Zero,
            new TweenParam(_TweenParam._DurationOrSpeed, RaftTime, _TweenParam._Type)
        );
    }

    private SceneObject FindDoor(SceneObject gate)
    {
        foreach (var child in gate.Children)
            if (child.Name.StartsWith(_GateMeshName, StringComparison.Ordinal))
                return child;
        return gate;
    }

    /// <summary>Scales the boat and its raft, and sets the distance between them.</summary>
    private void Scale(float size, float distance, float seconds)
    {
        mIsPlayerScaling = true;
        var tug = mBot!._Engine;
        var raft = mBot._Compartment;
        Tween.ScaleTo(
            tug,
            tug.Transform.LocalScale,
            new Vector3(size),
            new TweenParam(seconds, _ => mIsPlayerScaling = false)
        );
        if (raft == null)
            return;
        Tween.ScaleTo(raft.Owner, raft.Transform.LocalScale, new Vector3(size), new TweenParam(seconds));
        raft.FallBack(distance, seconds);
    }

    /// <summary>A gate that is in use.</summary>
    /// <param name="_ExitTile">Tile of the flume behind the gate.</param>
    /// <param name="_AnswerScanner">Sign to which the gate leads; null where boats arrive.</param>
    public sealed record GateRef(SceneObject _Gate, TileData _ExitTile, TileData? _AnswerScanner);
}
