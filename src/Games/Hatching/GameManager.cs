namespace ZVQMiniGames.Puzzle.TangramGame;

using System.Collections;
using DEZidaz.Tween;

/// <summary>
/// Seven wooden pieces make the picture of who will hatch. Whoever opens the board shows it, says which figure, and hears how it was left; it never
/// hides itself.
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

    public PuzzleDataByPetTypeID[] _PuzzleData;

    public Template _PieceTemplate, _HintTemplate;
    public SoundClip[] _IntroVO = [];
    public SoundClip? _PuzzleCompleteVO, _PuzzleCompleteSFX, _HelpVO, _TurnSFX, _SnapSFX;
    public UITangramPuzzle _UITangramPuzzle;
    public HintManager? m_HintManager;

    /// <summary>The middle of a piece stays within this area round the figure.</summary>
    public Vector2 _DragSize = new(1160, 600);

    /// <summary>So near a corner has to come to another one.</summary>
    public float _SnapDistance = 34;

    private readonly List<PuzzleItem> mItems = [];
    private readonly List<HintItem> mHintSequenceItems = [];
    private int mPuzzleTypeID = 1;
    private Vector2[] mOutline = [];
    private bool mIsStarted, mIsComplete;

    public event GameStateChanged? _OnGameStateChanged;

    public IReadOnlyList<PuzzleItem> pItems => mItems;
    public IReadOnlyList<HintItem> pHints => mHintSequenceItems;

    public void SetVisibility(bool isVisible)
    {
        _UITangramPuzzle.Owner.Active = isVisible;
        _UITangramPuzzle.pVisible = isVisible;
        Owner.Active = isVisible;
    }

    /// <summary>The kind of pet. Another one brings a new board; the same one is there as it was left.</summary>
    public void SetPuzzleTypeID(int puzzleTypeID)
    {
        var isNew = mPuzzleTypeID != puzzleTypeID || mIsComplete;
        mPuzzleTypeID = puzzleTypeID;
        if (mIsStarted && isNew) SetUpPuzzleItems();
    }

    protected override void OnEnable()
    {
        _UITangramPuzzle._Board = this;
        if (m_HintManager != null) m_HintManager.OnHintPlay += PlayHint;
    }

    protected override void OnDisable()
    {
        if (m_HintManager != null) m_HintManager.OnHintPlay -= PlayHint;
    }

    protected override void Start()
    {
        mIsStarted = true;
        SetUpPuzzleItems();
        // Whoever has opened the board may be speaking.
        if (!Speech.pIsSpeaking) Speech.Say(_IntroVO);
    }

    public void SetUpPuzzleItems()
    {
        foreach (var old in mItems.Concat<UIWidget>(mHintSequenceItems)) _UITangramPuzzle._Figure.RemoveWidget(old, true);
        mItems.Clear();
        mHintSequenceItems.Clear();
        mIsComplete = false;
        var puzzle = Array.Find(_PuzzleData, data => data._PetTypeID == mPuzzleTypeID);
        if (puzzle == null)
        {
            ZVDebug.LogError($"Puzzle Data not found for PetTypeID:   {mPuzzleTypeID}");
            puzzle = _PuzzleData[0];
        }
        _UITangramPuzzle._Figure.pSprite = puzzle._ContainerBkgTexture;
        mOutline = TangramTable.ReadOutline(puzzle._Figure);
        var pieces = TangramTable.Read(puzzle._Figure);
        foreach (var piece in pieces)
        {
            var hint = Make<HintItem>(_HintTemplate, piece);
            hint._TargetItemType = Shapes[piece.Shape];
            hint.Initialize(piece.Corner, piece.Angle, piece.Color);
            mHintSequenceItems.Add(hint);
        }
        var places = Straw.Strew(Array.ConvertAll(pieces, piece => TangramShape.SizeOf(Shapes[piece.Shape])));
        foreach (var (i, piece) in pieces.Index())
        {
            var item = Make<PuzzleItem>(_PieceTemplate, piece);
            item._ShapeType = Shapes[piece.Shape];
            item.Initialize(places[i], piece.Color);
            mItems.Add(item);
        }
        _UITangramPuzzle.pState = WidgetState.INTERACTIVE;
        if (m_HintManager != null) m_HintManager.EnableHint(true);
    }

    /// <summary>A finger takes a piece: it lies above all others.</summary>
    public void OnSelectEvent(PuzzleItem piece)
    {
        piece.Owner.MoveToFront();
        Tween.Stop(piece.Owner);
    }

    public void Drag(PuzzleItem piece, Vector2 place) => piece.MoveTo(Vector2.Clamp(place, -_DragSize / 2, _DragSize / 2));

    /// <summary>A tap turns it by half a right angle.</summary>
    public void Turn(PuzzleItem piece)
    {
        Effects.Play(_TurnSFX);
        piece.Owner.MoveToFront();
        piece.TurnOn();
        OnMouseUpEvent(piece);
    }

    public void OnMouseUpEvent(PuzzleItem piece)
    {
        SnapPuzzleItem(piece);
        CheckGameComplete();
    }

    /// <summary>To the corner that is nearest.</summary>
    public void SnapPuzzleItem(PuzzleItem piece)
    {
        var way = TangramShape.FindSnap(piece.pCorners, mHintSequenceItems.SelectMany(hint => hint.pCorners), _SnapDistance);
        if (way == Vector2.Zero) return;
        Effects.Play(_SnapSFX);
        piece.Lay(piece.pPlace + way, piece.pAngle, .12f);
    }

    /// <summary>Any way to fill the figure is right.</summary>
    public void CheckGameComplete()
    {
        if (mIsComplete || !mItems.TrueForAll(IsInPlace)) return;
        mIsComplete = true;
        foreach (var hint in mHintSequenceItems) hint.DisableHint();
        StartRoutine(Celebrate());
    }

    /// <summary>Lights up where the next piece could lie. When all that is missing is lit, a piece goes there by itself.</summary>
    public void OnHint()
    {
        if (mIsComplete || mHintSequenceItems.Exists(hint => hint.UpdateHintOutline(mItems))) return;
        if (FindMove() is not { } move) return;
        move.Piece.Owner.MoveToFront();
        move.Piece.Lay(move.Place.pMiddle, move.Place.pAngle);
        move.Place.DisableHint();
        CheckGameComplete();
    }

    /// <summary>A piece that lies nowhere yet, and a place for it.</summary>
    public (PuzzleItem Piece, HintItem Place)? FindMove()
    {
        foreach (var place in mHintSequenceItems.Where(place => !place.IsCovered(mItems)))
            if (mItems.Find(piece => piece._ShapeType == place._TargetItemType && !mHintSequenceItems.Exists(other => other._TargetItemType == piece._ShapeType && TangramShape.Covers(piece.pCorners, other.pCorners))) is { } piece) return (piece, place);
        return null;
    }

    public void OnStartOver()
    {
        foreach (var piece in mItems) piece.Reset();
        foreach (var hint in mHintSequenceItems) hint.DisableHint();
    }

    public void OnHelp() => Speech.Say(_HelpVO);

    public void OnExit()
    {
        OnStartOver();
        _OnGameStateChanged?.Invoke(GameState.EXIT);
    }

    /// <summary>The child waits: its next place lights up, and a hand shows the way there.</summary>
    private void PlayHint()
    {
        if (mIsComplete || FindMove() is not { } move) return;
        move.Place.UpdateHintOutline(mItems);
        m_HintManager!.ShowDrag(move.Piece.pPosition, move.Place.pPosition, _UITangramPuzzle.Transform);
    }

    private bool IsInPlace(PuzzleItem piece) => TangramShape.IsInside(piece.pCorners, mOutline) && !mItems.Exists(other => other != piece && TangramShape.Overlap(piece.pCorners, other.pCorners));

    private T Make<T>(Template template, TangramTable.Piece piece) where T : UIWidget
    {
        var made = template.Copy().Get<T>()!;
        _UITangramPuzzle._Figure.AddWidget(made);
        made.pSprite = Library.Load<Sprite>("tangram-" + piece.Shape);
        made.pSize = made.pSprite!.Size;
        return made;
    }

    private IEnumerator Celebrate()
    {
        _UITangramPuzzle.pState = WidgetState.NOT_INTERACTIVE;
        if (m_HintManager != null) m_HintManager.EnableHint(false);
        _UITangramPuzzle._Figure.Jump();
        yield return Speech.Say(_PuzzleCompleteVO);
        yield return Speech.End(Effects.Play(_PuzzleCompleteSFX));
        _OnGameStateChanged?.Invoke(GameState.GAME_COMPLETE);
    }
}
