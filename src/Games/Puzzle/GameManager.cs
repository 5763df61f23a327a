namespace ZVQMiniGames.Puzzle;

using System.Collections;

/// <summary>
/// Base of the puzzle games: the child drags pieces from a tray to their places on a board. A piece snaps in near its place; otherwise it
/// flies back.
/// </summary>
public abstract class GameManager : QuestionGame
{
    private const int MostColumns = 3;

    /// <summary>Share of its cell in the tray that a piece fills, so that pieces don't touch.</summary>
    private const float Filled = .9f;

    private static readonly Color32 Hole = new(232, 222, 197);

    public string _SFXPool = Effects.Pool;
    public Template _PieceTemplate;
    public UIMenu _PuzzleMenu;
    public UIPuzzle _UIPuzzle;

    /// <summary>Played one after another when the puzzle is complete.</summary>
    public SoundClip? _PuzzleCompleteVO;
    public SoundClip? _PuzzleCompleteSFX;
    public SoundClip? _PuzzlePositiveSFX;

    protected readonly List<PuzzlePiece> mCurrPuzzleItems = [];
    protected PuzzleItemUserData[] mPuzzleItemData = [];
    protected bool mPuzzleCompleted;
    private PuzzlePiece? mTried;
    private PuzzlePiece? mPicked;
    private bool mIsDragging;

    public event GameStateChanged? _OnGameStateChanged;

    private IEnumerable<PuzzlePiece> Waiting => mCurrPuzzleItems.Where(piece => !piece.pIsPlaced);

    protected override void Start()
    {
        base.Start();
        mDragDropController2D!.OnWidgetSelected += OnSelectItem;
        mDragDropController2D.OnWidgetDropped += OnReleaseItem;
    }

    protected override void OnDestroy()
    {
        mDragDropController2D!.OnWidgetSelected -= OnSelectItem;
        mDragDropController2D.OnWidgetDropped -= OnReleaseItem;
        base.OnDestroy();
    }

    // Disables the buttons during a drag, so that no other finger can press them.
    protected override void Update()
    {
        base.Update();
        if (mDragDropController2D!.pIsDragging == mIsDragging || _UIGameHUD == null)
            return;
        mIsDragging = !mIsDragging;
        _UIGameHUD.pState = mIsDragging ? WidgetState.NOT_INTERACTIVE : WidgetState.INTERACTIVE;
    }

    /// <summary>Offers the piece that was tried last, or else the first one in the tray.</summary>
    public override (SceneObject What, SceneObject? Where)? FindMove(bool isRight)
    {
        var piece = mTried != null && !mTried.pIsPlaced ? mTried : Waiting.FirstOrDefault();
        if (piece == null)
            return null;
        var place = isRight
            ? piece.pPlace
            : mCurrPuzzleItems
                .Select(other => other.pPlace!)
                .FirstOrDefault(place =>
                    !piece.Fits(piece.pPlace!, place.Transform.Position)
                    && FindTwin(piece, place.Transform.Position) == null
                );
        return place == null ? null : (piece.Owner, place);
    }

    /// <summary>
    /// Shows where the piece belongs that the child has picked up last, or else the next move. A tap on the light bulb has sent it back to the
    /// tray.
    /// </summary>
    public override void PlayHint()
    {
        if (mPicked.OrNull() is { pIsPlaced: false } piece)
            ShowMove(piece.Owner, piece.pPlace);
        else
            base.PlayHint();
    }

    /// <summary>A tap is enough to send the last piece to its place.</summary>
    public override SceneObject? FindPlaceFor(SceneObject thing) =>
        Waiting.Count() == 1 ? Waiting.First().pPlace : null;

    public override void OnPlayAgain()
    {
        ResetGameSetup();
        base.OnPlayAgain();
    }

    /// <summary>Creates the pieces and lays them out in the tray.</summary>
    public void PuzzleUiSetup(IReadOnlyList<PuzzleItemUserData> order)
    {
        var room = _PuzzleMenu.pRectTransform!.Size;
        // Take the number of columns with which the pieces are largest.
        var (columns, rows, cell) = Enumerable
            .Range(1, MostColumns)
            .Select(columns => (columns, rows: (order.Count + columns - 1) / columns))
            .Select(grid => (grid.columns, grid.rows, cell: room / new Vector2(grid.columns, grid.rows)))
            .MaxBy(grid => order.Min(data => FindMenuScale(data, grid.cell * Filled)));
        foreach (var (i, data) in order.Index())
        {
            var inRow = Math.Min(columns, order.Count - i / columns * columns);
            var piece = _UIPuzzle._ContainerBkg.MakePiece(
                _PieceTemplate,
                data,
                Array.IndexOf(mPuzzleItemData, data),
                mDragDropController2D!._DragableObjectTag
            );
            piece.Wait(
                _PuzzleMenu,
                new Vector2((i % columns - (inRow - 1) / 2f) * cell.X, ((rows - 1) / 2f - i / columns) * cell.Y),
                FindMenuScale(data, cell * Filled)
            );
            mCurrPuzzleItems.Add(piece);
        }
    }

    public bool CheckForCompletion(PuzzleItemUserData[] pieces) =>
        Array.TrueForAll(pieces, piece => piece.pTargetContainerAttachedItem != null);

    public virtual void SnapBack(UIWidget piece) => ((PuzzlePiece)piece).GoHome();

    /// <summary>Clears the board and the tray.</summary>
    public void ResetGameSetup()
    {
        foreach (var piece in mCurrPuzzleItems)
            piece.Remove();
        mCurrPuzzleItems.Clear();
        mPuzzleCompleted = false;
        mPuzzleItemData = [];
        mTried = mPicked = null;
    }

    public override int GetScore() => mScore = 1;

    public SoundChannel? PlaySFX(SoundClip? clip) =>
        _SFXPool.Length == 0 || clip == null ? null : SoundChannel.Play(clip, _SFXPool, true);

    /// <summary>Called when the puzzle is complete and its last sound has ended.</summary>
    protected virtual void OnPuzzleComplete() => _OnGameStateChanged?.Invoke(GameState.GAME_COMPLETE);

    /// <summary>Scale of a piece in the tray, relative to its size on the board.</summary>
    protected virtual float FindMenuScale(PuzzleItemUserData data, Vector2 room) =>
        MathF.Min(1, MathF.Min(room.X / data._DraggableItemScale.X, room.Y / data._DraggableItemScale.Y));

    /// <summary>Coroutine: plays the sounds of the finished puzzle.</summary>
    protected virtual IEnumerator PuzzleCompleted()
    {
        yield return Speech.Say(_PuzzleCompleteVO);
        yield return Speech.End(PlaySFX(_PuzzleCompleteSFX));
        yield return Speech.End(PlaySFX(_PuzzlePositiveSFX));
    }

    /// <summary>Coroutine: ends when the last piece is in place and the child has had time to look at the picture.</summary>
    protected IEnumerator Solve()
    {
        yield return Answered();
        _UIPuzzle._ContainerBkg.Jump();
        yield return Admire(PuzzleCompleted());
        OnPuzzleComplete();
    }

    /// <summary>Shows a faint copy of the piece in its place.</summary>
    protected override void FadeWrong()
    {
        if (FindMove(true) is { } move)
            move.What.Get<PuzzlePiece>()!.ShowShadow(_UIPuzzle._ContainerBkg);
    }

    private void OnSelectItem(UIWidget widget)
    {
        if (widget is not PuzzlePiece piece)
            return;
        ResetIdle();
        mPicked = piece;
        piece.Lift(_UIPuzzle);
    }

    private void OnReleaseItem(UIWidget? widget, UIWidget? below, Vector3 from)
    {
        if (widget is not PuzzlePiece piece)
            return;
        var isRight = piece.Fits(piece.pPlace!, piece.pPosition);
        if (!isRight && FindTwin(piece, piece.pPosition) is { } twin)
        {
            piece.SwapPlaces(twin);
            isRight = true;
        }
        if (isRight)
        {
            piece.ClickIn(_UIPuzzle._ContainerBkg);
            foreach (var hidden in Waiting.Where(piece.Hides))
                hidden.ShowHole(_UIPuzzle._ContainerBkg, Hole);
            mPuzzleCompleted = CheckForCompletion(mPuzzleItemData);
            TakePart(piece, piece.pItem._Answer, true, mPuzzleCompleted);
            return;
        }
        // A piece that goes back into the tray isn't a mistake, nor is one that was let go on its way, between the places.
        if (UIUtility.IsInside(_UIPuzzle._ContainerBkg.pRectTransform!, piece.pPosition))
        {
            var isInPlace = mCurrPuzzleItems.Exists(other => other.Fits(other.pPlace!, piece.pPosition));
            if (isInPlace && TakePart(piece, piece.pItem._Answer, false, false))
                mTried = piece;
            else
                _WrongSFX.Play(null);
        }
        SnapBack(piece);
    }

    /// <summary>Finds a piece that looks the same and belongs here. The two are interchangeable.</summary>
    private PuzzlePiece? FindTwin(PuzzlePiece piece, Vector3 at) =>
        Waiting.FirstOrDefault(other =>
            other != piece && piece.Fits(other.pPlace!, at) && LooksLike(piece.pSprite!.Texture, other.pSprite!.Texture)
        );

    private static bool LooksLike(Texture? one, Texture? other) =>
        one != null && other != null && one.Width == other.Width && one.Pixels.SequenceEqual(other.Pixels);
}
