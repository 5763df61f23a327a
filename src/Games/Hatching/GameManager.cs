namespace ZVQMiniGames.Puzzle.TangramGame;

using System.Collections;
using System.Globalization;

/// <summary>
/// Manager of the tangram that is played while an egg hatches: the child puts seven wooden pieces together to form a picture of the pet.
/// Whoever opens the board shows it, chooses the figure, and hides it after <see cref="_OnGameStateChanged"/>.
/// </summary>
public class GameManager : Component
{
    private static readonly Dictionary<string, ShapeType> Shapes = new()
    {
        ["large"] = ShapeType.TriangleLarge,
        ["medium"] = ShapeType.TriangleMedium,
        ["small"] = ShapeType.TriangleSmall,
        ["square"] = ShapeType.Square,
        ["slant"] = ShapeType.Parallelogram,
    };

    public PuzzleDataByPuzzleTypeID[] _PuzzleData;

    public Template _PieceTemplate;
    public Template _HintTemplate;

    /// <summary>Said to a child that sees a tangram for the first time, while a picture shows how it works.</summary>
    public SoundClip[] _IntroVO = [];
    public SoundClip? _PuzzleCompleteVO;
    public SoundClip? _PuzzleCompleteSFX;
    public SoundClip? _HelpVO;
    public SoundClip? _SnapSFX;
    public UITangramPuzzle _UITangramPuzzle;
    public SceneObject? _TutorialSprite;

    /// <summary>
    /// Its name is the key under which the game remembers that the child has seen the introduction. Without one there is no introduction.
    /// </summary>
    public TutorialManager? m_TutorialManager;
    public HintManager? m_HintManager;

    /// <summary>Area around the figure within which pieces can be dragged.</summary>
    public Vector2 _DragSize = new(1160, 600);

    /// <summary>Snap distance between two corners, in canvas units.</summary>
    public float _SnapDistance = 34;

    private readonly List<PuzzleItem> mItems = [];
    private readonly List<HintItem> mHintSequenceItems = [];
    private int mPuzzleTypeID = 1;
    private Vector2[] mPuzzleOutline = [];
    private Vector2[] mSnapPoints = [];
    private bool mIsStarted;
    private bool mIsComplete;
    private string mLaid = "";
    private Action<string>? mKeep;

    public event GameStateChanged? _OnGameStateChanged;

    public IReadOnlyList<PuzzleItem> pItems => mItems;

    public void SetVisibility(bool isVisible)
    {
        _UITangramPuzzle.Owner.Active = isVisible;
        _UITangramPuzzle.pVisible = isVisible;
        Owner.Active = isVisible;
    }

    /// <summary>Sets the kind of pet. Another kind brings a new board; for the same one the pieces stay where they are.</summary>
    public void SetPuzzleTypeID(int puzzleTypeID)
    {
        var isNew = mPuzzleTypeID != puzzleTypeID || mIsComplete;
        mPuzzleTypeID = puzzleTypeID;
        if (!mIsStarted || !isNew)
            return;
        SetUpPuzzleItems();
        ActivatePuzzle();
    }

    /// <summary>Restores the saved positions of the pieces, and reports them after each change.</summary>
    /// <param name="laid">The positions as they were reported: place and angle of each piece.</param>
    public void GoOn(string laid, Action<string> keep)
    {
        mLaid = laid;
        mKeep = keep;
        if (!mIsStarted)
            return;
        LayAgain();
        CheckGameComplete();
    }

    protected override void OnEnable()
    {
        if (m_HintManager != null)
            m_HintManager.OnHintPlay += PlayHint;
        // The child may have left during the introduction.
        if (mIsStarted)
            ActivatePuzzle();
    }

    protected override void OnDisable()
    {
        if (m_HintManager != null)
            m_HintManager.OnHintPlay -= PlayHint;
    }

    protected override void Start()
    {
        mIsStarted = true;
        SetUpPuzzleItems();
        LayAgain();
        if (m_TutorialManager == null || m_TutorialManager.TutorialComplete())
            ActivatePuzzle();
        else
            StartRoutine(Introduce(m_TutorialManager._TutIndexKeyName));
    }

    protected override void Update()
    {
        if (ZVInput.GetKeyDown(KeyCode.Space))
            SoundChannel.StopPool(Speech.Pool);
    }

    public void SetUpPuzzleItems()
    {
        foreach (var old in mItems.Concat<UIWidget>(mHintSequenceItems))
            _UITangramPuzzle._Figure.RemoveWidget(old, true);
        mItems.Clear();
        mIsComplete = false;
        var puzzle = Array.Find(_PuzzleData, data => data._PuzzleTypeID == mPuzzleTypeID);
        if (puzzle == null)
        {
            ZVDebug.LogError($"Puzzle Data not found for PetTypeID:   {mPuzzleTypeID}");
            puzzle = _PuzzleData[0];
        }
        _UITangramPuzzle._Figure.pSprite = puzzle._PuzzleOutline;
        mPuzzleOutline = TangramTable.ReadOutline(puzzle._Figure);
        var pieces = TangramTable.Read(puzzle._Figure);
        SetUpHintItems(pieces);
        SetUpSnapPoints();
        var places = Straw.Strew(Array.ConvertAll(pieces, piece => TangramShape.SizeOf(Shapes[piece.Shape])));
        foreach (var (i, piece) in pieces.Index())
        {
            var item = Make<PuzzleItem>(_PieceTemplate, piece);
            item._ShapeType = Shapes[piece.Shape];
            item.Initialize(places[i], piece.Color, _DragSize, OnSelectEvent, OnMouseUpEvent);
            mItems.Add(item);
        }
    }

    /// <summary>Starts the child's turn.</summary>
    public void ActivatePuzzle()
    {
        foreach (var piece in mItems)
            piece.Activate();
        DisplayTutorial(false);
        _UITangramPuzzle.pState = WidgetState.INTERACTIVE;
        if (m_HintManager != null)
            m_HintManager.EnableHint(true);
        CheckGameComplete();
    }

    public void DisplayTutorial(bool isVisible)
    {
        if (_TutorialSprite != null)
            _TutorialSprite.Active = isVisible;
    }

    /// <summary>Called when a finger picks up a piece, which is then drawn above all others.</summary>
    public void OnSelectEvent(PuzzleItem piece) => piece.Owner.MoveToFront();

    public void OnMouseUpEvent(PuzzleItem piece)
    {
        SnapPuzzleItem(piece);
        Keep();
        CheckGameComplete();
    }

    /// <summary>Snaps a piece to the nearest corner, if one is near enough.</summary>
    public void SnapPuzzleItem(PuzzleItem piece)
    {
        var way = TangramShape.FindSnap(piece.pCorners, mSnapPoints, _SnapDistance);
        if (way == Vector2.Zero)
            return;
        Effects.Play(_SnapSFX);
        piece.Lay(piece.pPlace + way, piece.pAngle, .12f);
    }

    /// <summary>Ends the puzzle when the figure is filled. Any solution is right.</summary>
    public void CheckGameComplete()
    {
        if (
            mIsComplete
            || !mItems.TrueForAll(piece => piece.IsInsideOutline(mPuzzleOutline) && !piece.IsOverlapped(mItems))
        )
            return;
        mIsComplete = true;
        foreach (var hint in mHintSequenceItems)
            hint.DisableHint();
        StartRoutine(Celebrate());
    }

    /// <summary>Lights up another place. When all missing ones are lit, puts a piece in its place.</summary>
    public void OnHint()
    {
        if (mIsComplete || mHintSequenceItems.Exists(hint => hint.UpdateHintOutline(mItems)))
            return;
        if (FindMove() is not { } move)
            return;
        move.Piece.Owner.MoveToFront();
        move.Piece.Lay(move.Place.pMiddle, move.Place.pAngle);
        move.Place.DisableHint();
        Keep();
        CheckGameComplete();
    }

    /// <summary>Returns a piece that isn't in place yet and a free place for it, or null.</summary>
    public (PuzzleItem Piece, HintItem Place)? FindMove()
    {
        foreach (var place in mHintSequenceItems.Where(place => !place.IsCovered(mItems)))
            if (
                mItems.Find(piece =>
                    piece._ShapeType == place._TargetItemType
                    && !mHintSequenceItems.Exists(other =>
                        other._TargetItemType == piece._ShapeType && TangramShape.Covers(piece.pCorners, other.pCorners)
                    )
                ) is
                { } piece
            )
                return (piece, place);
        return null;
    }

    public void OnStartOver()
    {
        foreach (var piece in mItems)
            piece.Reset();
        foreach (var hint in mHintSequenceItems)
            hint.DisableHint();
        Keep();
    }

    public void OnHelp() => Speech.Say(_HelpVO);

    public void OnExit()
    {
        OnStartOver();
        _OnGameStateChanged?.Invoke(GameState.EXIT);
    }

    public void OnGameComplete() => _OnGameStateChanged?.Invoke(GameState.GAME_COMPLETE);

    private void Keep() =>
        mKeep?.Invoke(
            string.Join(
                ';',
                mItems.Select(piece =>
                    FormattableString.Invariant($"{piece.pPlace.X:0.##},{piece.pPlace.Y:0.##},{piece.pAngle}")
                )
            )
        );

    private void LayAgain()
    {
        var rows = mLaid.Split(';');
        if (rows.Length != mItems.Count)
            return;
        foreach (var (piece, row) in mItems.Zip(rows))
            if (
                row.Split(',') is [var x, var y, var angle]
                && float.TryParse(x, CultureInfo.InvariantCulture, out var left)
                && float.TryParse(y, CultureInfo.InvariantCulture, out var up)
                && float.TryParse(angle, CultureInfo.InvariantCulture, out var turn)
            )
                piece.Lay(new Vector2(left, up), turn, 0);
    }

    private void SetUpHintItems(TangramTable.Piece[] pieces)
    {
        mHintSequenceItems.Clear();
        foreach (var piece in pieces)
        {
            var hint = Make<HintItem>(_HintTemplate, piece);
            hint._TargetItemType = Shapes[piece.Shape];
            hint.Initialize(piece.Corner, piece.Angle, piece.Color);
            mHintSequenceItems.Add(hint);
        }
    }

    /// <summary>Collects the corners of all places, also those inside the figure, where only pieces meet.</summary>
    private void SetUpSnapPoints() => mSnapPoints = [.. mHintSequenceItems.SelectMany(hint => hint.pCorners)];

    /// <summary>
    /// Called when the child has waited for a while: lights up the next place, and a hand turns the piece or shows the way there.
    /// </summary>
    private void PlayHint()
    {
        if (mIsComplete || FindMove() is not { } move)
            return;
        move.Place.UpdateHintOutline(mItems);
        // A finger picks up whatever lies on top.
        move.Piece.Owner.MoveToFront();
        if (move.Place.Fits(move.Piece))
            m_HintManager!.ShowDrag(move.Piece.pPosition, move.Place.pPosition, _UITangramPuzzle.Transform);
        else
            m_HintManager!.ShowTap(move.Piece.pPosition, _UITangramPuzzle.Transform);
    }

    private T Make<T>(Template template, TangramTable.Piece piece)
        where T : UIWidget
    {
        var made = template.Copy().Get<T>()!;
        _UITangramPuzzle._Figure.AddWidget(made);
        made.pSprite = Library.Load<Sprite>("tangram-" + piece.Shape);
        made.pSize = made.pSprite!.Size;
        return made;
    }

    private IEnumerator Introduce(string name)
    {
        UserState.AddTutorial(name);
        DisplayTutorial(true);
        yield return Speech.Say(_IntroVO);
        ActivatePuzzle();
    }

    private IEnumerator Celebrate()
    {
        _UITangramPuzzle.pState = WidgetState.NOT_INTERACTIVE;
        if (m_HintManager != null)
            m_HintManager.EnableHint(false);
        _UITangramPuzzle._Figure.Jump();
        yield return Speech.Say(_PuzzleCompleteVO);
        yield return Speech.End(Effects.Play(_PuzzleCompleteSFX));
        OnGameComplete();
    }
}
