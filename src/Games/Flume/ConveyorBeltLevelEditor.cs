namespace ZVQMiniGames.Sorting.ConveyorBelt;

/// <summary>
/// The flume's building site. Pieces lie in the grass before the board: where one was taken, there is always another. What lies on the board is
/// turned by a tap, and gone when it is dropped beside it. As soon as boats can pass, they may come.
/// </summary>
public class ConveyorBeltLevelEditor : UI
{
    private const string Game = "Flume";
    private const string Key = "Flume_Board";
    private const string Piece = "Draggable";

    /// <summary>From a cell's middle to where it ends, and to where a cave or a roof stands that belongs to it.</summary>
    private const float Edge = .5f;
    private const float ChuteReach = 1.4f;

    /// <summary>The same flume, each time a quarter turn further.</summary>
    private static readonly string[][] Turns =
    [
        ["TILE_STRAIGHT_LEFTRIGHT", "TILE_STRAIGHT_TOPDOWN"],
        ["TILE_CURVED_BOTTOMRIGHT", "TILE_CURVED_BOTTOMLEFT", "TILE_CURVED_TOPLEFT", "TILE_CURVED_TOPRIGHT"],
    ];

    public GridManager _Grid;

    /// <summary>Switched on when the child's own board is there.</summary>
    public DragDropController _DragDropController;
    public HintManager _HintManager;
    public UIWidget _PlayButton;
    public UIWidget _ClearButton;
    public UIWidget _SpeakerButton;

    /// <summary>What the hand of a hint takes.</summary>
    public SceneObject _FirstPiece;
    public SoundClip? _IntroVO;
    public SoundClip? _PlayVO;
    public SoundClip? _DropSFX;
    public SoundClip? _TurnSFX;
    public SoundClip? _ClearSFX;
    public SoundClip? _ReadySFX;
    public SoundClip? _BackgroundMusic;

    private TileData[,] mTiles = new TileData[0, 0];
    private PairData? mRecord;

    /// <summary>What the finger has taken, and what it carries in its place.</summary>
    private SceneObject? mPicked;
    private SceneObject? mCopy;

    /// <summary>The board that was cleared last.</summary>
    private GridSave? mCleared;

    public bool pIsReady => _PlayButton.pState == WidgetState.INTERACTIVE;

    protected override void OnCreate()
    {
        base.OnCreate();
        SoundChannel.AddToTurnOffPools(PoolInfo.All);
    }

    protected override void Start()
    {
        base.Start();
        _DragDropController.pObjectSelectedEvent += OnPick;
        _DragDropController.pObjectDroppedEvent += OnDrop;
        _DragDropController.pTaps.FindPlace = FindPlaceFor;
        _HintManager.OnHintPlay += PlayHint;
        _HintManager.EnableHint(true);
        Lay(_Grid.Get<GridSaveData>()!._GridSaves[0]);
        PairDataConfig.pInstance!.Load("Global", OnPairDataLoaded, null);
        ResourceManager.DestroyLoadScreen();
        if (SoundChannel.Play(_BackgroundMusic, "Music_Pool", true) is { } music)
            music.pLoop = true;
        Speech.Say(_IntroVO);
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        _DragDropController.pObjectSelectedEvent -= OnPick;
        _DragDropController.pObjectDroppedEvent -= OnDrop;
        _HintManager.OnHintPlay -= PlayHint;
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == _PlayButton)
            TryOut();
        else if (widget == _ClearButton)
            Clear();
        else if (widget == _SpeakerButton)
            Speech.Say(_IntroVO);
        else if (widget == _BackButton)
            Map.OnGameExit();
    }

    private void OnPairDataLoaded(PairData? record, object? userData)
    {
        if (this == null)
            return;
        mRecord = record;
        if (
            record?.GetStringValue(Key, null) is { } kept
            && Utilities.DeserializeFromXml<GridSave>(kept) is { _GridData.Count: > 0 } own
        )
            Lay(own);
        _DragDropController.Enabled = true;
    }

    private void TryOut()
    {
        GridManager._PlayTestData = _Grid.GetGridSaveData();
        Speech.Say(_PlayVO);
        ResourceManager.LoadLevel(Game);
    }

    /// <summary>An empty meadow; who didn't want that gets everything back with the next touch.</summary>
    private void Clear()
    {
        Effects.Play(_ClearSFX);
        var board = _Grid.GetGridSaveData();
        if (board._GridData.Count == 0 && mCleared != null)
        {
            Lay(mCleared);
            Keep();
            return;
        }
        mCleared = board;
        _Grid.ClearGridData();
        Keep();
    }

    /// <summary>The board is always as large as the first one.</summary>
    private void Lay(GridSave board)
    {
        var size = _Grid.Get<GridSaveData>()!._GridSaves[0];
        mTiles = _Grid.GenerateGrid(size._Rows, size._Columns, true);
        foreach (var cell in board._GridData)
        {
            if (cell._TileType != TileData.EmptyTile)
                _Grid.ReplaceTile(cell._X, cell._Y, cell._TileType);
            if (cell._ChuteType != TileData.NoChute)
                _Grid.ReplaceChute(cell._X, cell._Y, cell._ChuteType);
        }
        Show();
    }

    private void Keep()
    {
        Show();
        mRecord?.SetValueAndSave(Key, Utilities.SerializeToXml(_Grid.GetGridSaveData()));
    }

    /// <summary>All that lies on the board can be taken, and the boats wait for a way.</summary>
    private void Show()
    {
        foreach (var tile in mTiles)
        {
            tile.Get<AnswerScanner>()?.ShowFlume();
            if (tile._ChuteChildObject.OrNull() is { } chute)
                Offer(chute, new Vector3(0, .3f, -1), new Vector3(1.4f, 1, 1.2f));
            if (tile._IsLinkedTile || tile._TileType == TileData.EmptyTile)
                continue;
            var size = _Grid.GetTileTypeSize(tile.Owner) == TileSize.FOUR_TILE_BOX ? 2 : 1;
            Offer(tile.Owner, new Vector3((size - 1) / 2f, 0, (1 - size) / 2f), new Vector3(size, .4f, size));
        }
        var wasReady = pIsReady;
        _PlayButton.pState = _Grid.IsPlayable() ? WidgetState.INTERACTIVE : WidgetState.DISABLED;
        if (pIsReady && !wasReady)
            Effects.Play(_ReadySFX);
    }

    /// <summary>What was only tapped on the board stays there. A piece of the grass waits in the hand, and then each cell takes it, whatever lies there.</summary>
    private SceneObject? FindPlaceFor(SceneObject tapped)
    {
        if (FindHome(mPicked) != null)
            return mPicked;
        foreach (var tile in mTiles)
        {
            tile.Owner.Tag = "";
            if (tile._ChuteChildObject != null)
                tile._ChuteChildObject.Tag = "";
        }
        return null;
    }

    private static void Offer(SceneObject thing, Vector3 middle, Vector3 size)
    {
        if (thing.Tag == Piece)
            return;
        thing.Tag = Piece;
        if (thing.Get<BoxCollider>() != null)
            return;
        var box = thing.Add<BoxCollider>();
        box.Center = middle;
        box.Size = size;
    }

    private void OnPick(SceneObject item)
    {
        if (item == mCopy)
            return;
        var copy = item.Copy(item.Transform.Position, item.Transform.Rotation);
        copy.Transform.LocalScale = item.Transform.WorldScale;
        mPicked = item;
        mCopy = copy;
        _DragDropController.UpdateSelectedItem(copy);
        if (FindHome(item) != null)
            item.Active = false;
    }

    private void OnDrop(SceneObject droppedItem, SceneObject? droppedOnItem)
    {
        if (mPicked == null)
        {
            // The other hand has cleared the board meanwhile.
            Destroy(mCopy!);
            mCopy = null;
            return;
        }
        var piece = mPicked.Get<TileData>()!;
        var from = FindHome(mPicked);
        var isChute = piece != from && piece._ChuteType != TileData.NoChute;
        var to = FindCell(droppedItem, isChute ? ChuteReach : Edge);
        mPicked.Active = true;
        Destroy(mCopy!);
        mPicked = null;
        mCopy = null;
        if (to == null || to != from)
            Effects.Play(_DropSFX);
        if (isChute)
            MoveChute(piece._ChuteType, from, to);
        else if (to != null && to == from)
            Turn(to);
        else
            MoveTile(piece._TileType, from, to);
        Keep();
    }

    private void MoveTile(string type, TileData? from, TileData? to)
    {
        if (from != null)
            Empty(from);
        if (to != null)
            Put(type, _Grid.GetIndex(to));
    }

    /// <summary>Only at the board's edge can boats come and go.</summary>
    private void MoveChute(string type, TileData? from, TileData? to)
    {
        if (from != null)
            _Grid.ReplaceChute(from.Owner, TileData.NoChute);
        if (to == null)
            return;
        _Grid.ReplaceChute(to.Owner, type);
        if (to._ChuteChildObject == null)
            _Grid.ReplaceChute(to.Owner, TileData.NoChute);
    }

    private void Turn(TileData tile)
    {
        if (Array.Find(Turns, turns => turns.Contains(tile._TileType)) is not { } turns)
            return;
        Effects.Play(_TurnSFX);
        _Grid.ReplaceTile(tile.Owner, turns[(Array.IndexOf(turns, tile._TileType) + 1) % turns.Length]);
    }

    /// <summary>There is one dial, and nothing lies half below something else, or beyond the edge.</summary>
    private void Put(string type, (int X, int Y) cell)
    {
        if (
            type == TileData.SwitcherDial
            && mTiles.Cast<TileData>().FirstOrDefault(tile => tile._TileType == type && !tile._IsLinkedTile)
                is { } other
        )
            Empty(other);
        var size = _Grid.SizeOf(type) == TileSize.FOUR_TILE_BOX ? 2 : 1;
        cell = (Math.Min(cell.X, mTiles.GetLength(0) - size), Math.Min(cell.Y, mTiles.GetLength(1) - size));
        for (var row = cell.X; row < cell.X + size; row++)
        for (var column = cell.Y; column < cell.Y + size; column++)
            if (mTiles[row, column]._IsLinkedTile)
                Empty(mTiles[row, column]._LinkedTileObject!.Get<TileData>()!);
        _Grid.ReplaceTile(cell.X, cell.Y, type);
    }

    private void Empty(TileData tile)
    {
        var (row, column) = _Grid.GetIndex(tile);
        _Grid.ReplaceTile(row, column, TileData.EmptyTile);
        _Grid.ReplaceChute(row, column, TileData.NoChute);
    }

    /// <summary>The cell to which a thing belongs; none for a piece that lies in the grass.</summary>
    private TileData? FindHome(SceneObject? thing) =>
        thing == null
            ? null
            : mTiles.Cast<TileData>().FirstOrDefault(tile => tile.Owner == thing || tile._ChuteChildObject == thing);

    /// <summary>The cell over which a thing hangs, or next to which.</summary>
    private TileData? FindCell(SceneObject thing, float reach)
    {
        var camera = _DragDropController._Camera!;
        var ray = camera.ScreenRay(camera.WorldToScreen(thing.Transform.Position).AsVector2());
        var point = ray.Origin - ray.Direction * (ray.Origin.Y / ray.Direction.Y);
        var nearest = mTiles.Cast<TileData>().MinBy(tile => Vector3.Distance(tile.Transform.Position, point))!;
        return Vector3.Abs(nearest.Transform.Position - point) is var way && way.X <= reach && way.Z <= reach
            ? nearest
            : null;
    }

    /// <summary>A hand lays a flume where one is missing, or lets the boats come.</summary>
    private void PlayHint()
    {
        var gap = _Grid.FindGap()
            ?? mTiles.Cast<TileData>().FirstOrDefault(tile => tile._TileType == TileData.EmptyTile);
        if (pIsReady || gap == null)
            _HintManager.ShowTap(_PlayButton.pPosition, Transform);
        else
            _HintManager.ShowDrag(OnScreen(_FirstPiece), OnScreen(gap.Owner), Transform);
    }

    private Vector3 OnScreen(SceneObject thing) =>
        _DragDropController._Camera!.WorldToScreen(thing.Transform.Position) with
        {
            Z = 0,
        };
}
