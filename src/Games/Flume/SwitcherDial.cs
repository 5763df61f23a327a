namespace ZVQMiniGames.Sorting.ConveyorBelt;

using DEZidaz.Tween;

/// <summary>The pool in which each boat waits until the child has chosen its sign. It opens the gate that leads there.</summary>
public class SwitcherDial : FourTileBox
{
    /// <summary>A waiting boat is larger than others.</summary>
    private const float Growth = 1.5f;
    private const float GrowTime = .2f;
    private const float ShrinkTime = .5f;

    /// <summary>Metres that its raft then needs.</summary>
    private const float Room = .42f;

    /// <summary>Seconds until the raft is through the gate, too.</summary>
    private const float RaftTime = .6f;

    /// <summary>The names of the gates' doors begin with it.</summary>
    public string _GateMeshName = "Door";

    /// <summary>How a door sinks, and comes up again behind the boat.</summary>
    public TweenParam _TweenParam = new(3);
    public SoundClip? _ReachedCenterSFX;

    private readonly List<GateRef> mGateRef = [];

    /// <summary>Repeated taps on the same wrong sign count as one mistake.</summary>
    private readonly Mistakes mRefused = new();
    private bool mIsPlayerScaling;

    public delegate void OnWrongAnswerAttempted();

    /// <summary>The boat is sent off: over which tile, and whether that is right.</summary>
    public event Action<SwitcherDial, TileData, bool, Bot>? OnExitPathSelected;

    /// <summary>The boat didn't want to go there.</summary>
    public event OnWrongAnswerAttempted? OnWrongAnswerAttempt;

    public event Action<Bot>? OnPlayerReachedCenter;

    /// <summary>The child can choose now.</summary>
    public bool pIsWaiting => mIsPlayerEntered && !mIsPlayerScaling;

    protected override void OnDestroy() => GameManager.OnSwitcherDialEnter -= OnEnterFourTileBox;

    public void Init(Action<SwitcherDial, TileData, bool, Bot> onExitPathSelected)
    {
        GameManager.OnSwitcherDialEnter += OnEnterFourTileBox;
        OnExitPathSelected += onExitPathSelected;
        EnableValidGates();
    }

    /// <summary>Opens itself towards all flumes round it, and lets their water run.</summary>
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
        // The one before may have been taken off the water here.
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

    /// <summary>The child has chosen a sign: by a tap on it, or with the boat's card.</summary>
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
        // First, so that the task, which may be told now, follows it.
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

    /// <summary>The water of a way runs from the dial, or towards it.</summary>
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

    /// <summary>Whether who comes from there goes from the tile's last point to its first. Then it stands behind the tile.</summary>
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

    /// <summary>The boat with what it pulls.</summary>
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

    /// <summary>A used opening.</summary>
    /// <param name="_ExitTile">The flume behind it.</param>
    /// <param name="_AnswerScanner">To which it leads; none where boats come from.</param>
    public sealed record GateRef(SceneObject _Gate, TileData _ExitTile, TileData? _AnswerScanner);
}
