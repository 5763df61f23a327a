namespace ZVQMiniGames.Puzzle;

using System.Collections;

/// <summary>
/// While an egg lies in the nest, the child puts together a picture of who will hatch. Whoever opens the puzzle activates it, calls
/// <see cref="SetUpPuzzle"/> and hears how it was left; it never hides itself.
/// </summary>
public class UIHatchPuzzleGame : UI
{
    /// <summary>Mistakes with one piece after which a hand shows the way, a shadow the place, and the piece goes there by itself.</summary>
    private const int MissesBeforeHint = 2, MissesBeforeShadow = 3, MissesBeforePlacing = 4;

    private const float Pause = .5f;

    public Template _PieceTemplate;

    /// <summary>One after another when the last piece is in its place.</summary>
    public SoundClip? _PuzzleCompleteVO, _PuzzleCompleteSFX, _PuzzlePositiveSFX;
    public SoundClip? _PuzzleDropCorrectSFX, _PuzzleDropWrongSFX;
    public AudioSequencer _HelpVO = new() { _PoolName = Speech.Pool };
    public PuzzleDataByPetTypeID[] m_PuzzleData;
    public UIHatchPuzzleHUD? m_GameHUD;

    /// <summary>Shows the picture.</summary>
    public UIWidget m_PuzzleSlot;
    public UIWidgetDragDropController m_DragDropController;
    public HintManager? m_HintManager;

    private readonly List<PuzzlePiece> mCurrPuzzleItems = [];
    private int mCurrentPuzzlePetID = 1;
    private int mMisses;
    private PuzzlePiece? mTried;

    public event GameStateChanged? _OnGameStateChanged;

    public bool pIsComplete => mCurrPuzzleItems.Count > 0 && mCurrPuzzleItems.TrueForAll(piece => piece.pIsPlaced);

    protected override void OnEnable()
    {
        base.OnEnable();
        m_DragDropController.OnWidgetSelected += OnSelectItem;
        m_DragDropController.OnWidgetDropped += OnReleaseItem;
        m_DragDropController.pTaps.FindPlace = FindPlaceFor;
        if (m_HintManager != null) m_HintManager.OnHintPlay += OnHint;
        if (m_GameHUD != null) m_GameHUD._MessageObject = Owner;
        SetExclusive(Color.Clear);
    }

    protected override void OnDisable()
    {
        m_DragDropController.OnWidgetSelected -= OnSelectItem;
        m_DragDropController.OnWidgetDropped -= OnReleaseItem;
        if (m_HintManager != null) m_HintManager.OnHintPlay -= OnHint;
        RemoveExclusive();
        base.OnDisable();
    }

    /// <summary>A new puzzle for a kind of pet; the first one for a kind that has none.</summary>
    public void SetUpPuzzle(int inPetTypeID)
    {
        ResetGameSetup();
        var puzzle = Array.Find(m_PuzzleData, data => data._PetTypeID == inPetTypeID);
        if (puzzle == null)
        {
            ZVDebug.LogError($"Puzzle Data not found for PetTypeID:   {inPetTypeID}");
            puzzle = m_PuzzleData[0];
        }
        mCurrentPuzzlePetID = puzzle._PetTypeID;
        m_PuzzleSlot.pSprite = puzzle._ContainerBkgTexture;
        pState = WidgetState.INTERACTIVE;
        var pieces = TangramTable.Read(puzzle._Figure);
        var places = Straw.Strew(Array.ConvertAll(pieces, piece => Library.Load<Sprite>(piece.Name)!.Size));
        for (var i = 0; i < pieces.Length; i++) AddPiece(pieces[i], places[i]);
        if (m_HintManager != null) m_HintManager.EnableHint(true);
    }

    public void ResetGameSetup()
    {
        foreach (var piece in mCurrPuzzleItems) piece.Remove();
        mCurrPuzzleItems.Clear();
        (mTried, mMisses) = (null, 0);
    }

    /// <summary>A hand drags a piece that isn't in its place yet.</summary>
    public void OnHint()
    {
        if (m_HintManager != null && FindNext() is { } piece) m_HintManager.ShowDrag(piece.pPosition, piece.pPlace!.Transform.Position, Transform, m_DragDropController.pSelectedWidget != null);
    }

    public void OnStartOver() => SetUpPuzzle(mCurrentPuzzlePetID);

    public void OnHelp() => _HelpVO.Play(null);

    public void OnExit()
    {
        ResetGameSetup();
        _OnGameStateChanged?.Invoke(GameState.EXIT);
    }

    /// <summary>The piece in the hand, the one that was tried last, or any.</summary>
    public PuzzlePiece? FindNext()
    {
        var held = m_DragDropController.pSelectedWidget as PuzzlePiece;
        return held != null ? held : mTried != null && !mTried.pIsPlaced ? mTried : mCurrPuzzleItems.Find(piece => !piece.pIsPlaced);
    }

    private SceneObject? FindPlaceFor(SceneObject thing) => mCurrPuzzleItems.Count(piece => !piece.pIsPlaced) == 1 ? FindNext()!.pPlace : null;

    private void AddPiece(TangramTable.Piece data, Vector2 start)
    {
        var piece = _PieceTemplate.Copy().Get<PuzzlePiece>()!;
        var picture = Library.Load<Sprite>(data.Name)!;
        (piece.Name, piece.Owner.Tag, piece.pSprite) = (data.Name, m_DragDropController._DragableObjectTag, picture);
        piece.pPlace = m_PuzzleSlot.MakePlace(data.Middle);
        piece.Wait(this, new Vector3(start, 0), picture.Size, picture.Size);
        mCurrPuzzleItems.Add(piece);
    }

    private void OnSelectItem(UIWidget widget) => (widget as PuzzlePiece)!.Lift(this);

    private void OnReleaseItem(UIWidget? widget, UIWidget? below, Vector3 from)
    {
        if (widget is not PuzzlePiece piece) return;
        if (piece.Fits(piece.pPlace!, piece.pPosition))
        {
            Effects.Play(_PuzzleDropCorrectSFX);
            piece.ClickIn(m_PuzzleSlot);
            (mTried, mMisses) = (null, 0);
            if (pIsComplete) StartRoutine(Celebrate());
            return;
        }
        Effects.Play(_PuzzleDropWrongSFX);
        piece.GoHome();
        // Who puts it back into the straw has only thought again.
        if (!m_PuzzleSlot.Covers(piece.pPosition)) return;
        (mTried, mMisses) = (piece, mTried == piece ? mMisses + 1 : 1);
        if (mMisses >= MissesBeforeHint && m_HintManager != null) m_HintManager.HintSoon();
        if (mMisses >= MissesBeforeShadow) piece.ShowShadow(m_PuzzleSlot);
        if (mMisses >= MissesBeforePlacing) StartRoutine(Place(piece));
    }

    private IEnumerator Place(PuzzlePiece piece)
    {
        yield return Wait.Seconds(Pause);
        if (piece != null && !piece.pIsPlaced && m_DragDropController.pSelectedWidget == null) m_DragDropController.Carry(piece, piece.pPlace!);
    }

    private IEnumerator Celebrate()
    {
        pState = WidgetState.NOT_INTERACTIVE;
        if (m_HintManager != null) m_HintManager.EnableHint(false);
        m_PuzzleSlot.Jump();
        yield return Speech.Say(_PuzzleCompleteVO);
        yield return Speech.End(Effects.Play(_PuzzleCompleteSFX));
        yield return Speech.End(Effects.Play(_PuzzlePositiveSFX));
        _OnGameStateChanged?.Invoke(GameState.GAME_COMPLETE);
    }
}
