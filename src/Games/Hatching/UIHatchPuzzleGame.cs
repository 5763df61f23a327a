namespace ZVQMiniGames.Puzzle;

using System.Collections;

/// <summary>
/// Picture puzzle that is played while an egg hatches: the child puts together a picture of the pet. Whoever opens it activates it, calls
/// <see cref="SetUpPuzzle"/>, and hides it after <see cref="_OnGameStateChanged"/>.
/// </summary>
public class UIHatchPuzzleGame : UI
{
    /// <summary>Mistakes with one piece before a hand shows the way.</summary>
    private const int MissesBeforeHint = 2;

    /// <summary>Mistakes with one piece before a shadow shows its place.</summary>
    private const int MissesBeforeShadow = 3;

    /// <summary>Mistakes with one piece before it goes there by itself.</summary>
    private const int MissesBeforePlacing = 4;

    private const float Pause = .5f;

    public Template _PieceTemplate;

    /// <summary>These are played one after another when the puzzle is complete.</summary>
    public SoundClip? _PuzzleCompleteVO;
    public SoundClip? _PuzzleCompleteSFX;
    public SoundClip? _PuzzlePositiveSFX;
    public SoundClip? _PuzzlePickSFX;
    public SoundClip? _PuzzleDropCorrectSFX;
    public SoundClip? _PuzzleDropWrongSFX;
    public AudioSequencer _HelpVO = new() { _PoolName = Speech.Pool };
    public PuzzleDataByPetTypeID[] m_PuzzleData;
    public UIHatchPuzzleHUD? m_GameHUD;

    /// <summary>The picture with the places for the pieces.</summary>
    public UIWidget m_PuzzleSlot;
    public UIWidgetDragDropController m_DragDropController;

    /// <summary>Parent of all pieces, so that none covers a button.</summary>
    public RectTransform m_ProxyTransformForPieces;
    public HintManager? m_HintManager;

    private readonly List<PuzzlePiece> mCurrPuzzleItems = [];
    private PuzzleItemUserData[] mPuzzleItemData = [];
    private int mCurrentPuzzlePetID = 1;
    private int mMisses;
    private PuzzlePiece? mTried;
    private Action<string>? mKeep;

    public event GameStateChanged? _OnGameStateChanged;

    public bool pIsComplete => mPuzzleItemData.Length > 0 && CheckForCompletion(mPuzzleItemData);

    private PuzzlePiece? m_PickedWidget => m_DragDropController.pSelectedWidget as PuzzlePiece;

    protected override void OnEnable()
    {
        base.OnEnable();
        m_DragDropController.OnWidgetSelected += OnSelectItem;
        m_DragDropController.OnWidgetDropped += OnReleaseItem;
        m_DragDropController.pTaps.FindPlace = FindPlaceFor;
        if (m_HintManager != null)
            m_HintManager.OnHintPlay += OnHint;
        if (m_GameHUD != null)
            m_GameHUD._MessageObject = Owner;
        SetExclusive(Color.Clear);
    }

    protected override void OnDisable()
    {
        m_DragDropController.OnWidgetSelected -= OnSelectItem;
        m_DragDropController.OnWidgetDropped -= OnReleaseItem;
        if (m_HintManager != null)
            m_HintManager.OnHintPlay -= OnHint;
        RemoveExclusive();
        base.OnDisable();
    }

    protected override void Update()
    {
        base.Update();
        if (ZVInput.GetKeyDown(KeyCode.H))
            OnHint();
        // While one finger drags, others can't press the buttons.
        if (m_GameHUD != null)
            m_GameHUD.pState = m_DragDropController.pIsDragging ? WidgetState.NOT_INTERACTIVE : WidgetState.INTERACTIVE;
    }

    // Called for the Escape key; taps on the buttons go to the HUD.
    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == _BackButton)
            OnExit();
    }

    public override void AddWidget(UIWidget widget)
    {
        base.AddWidget(widget);
        widget.Owner.SetParent(m_ProxyTransformForPieces.Owner, keepWorld: false);
    }

    /// <summary>Starts a new puzzle for a kind of pet. A kind that has none gets the first one.</summary>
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
        if (puzzle._PuzzleItemData.Length == 0)
            puzzle._PuzzleItemData = Strew(TangramTable.ReadLarge(puzzle._Figure));
        m_PuzzleSlot.Show(puzzle);
        pState = WidgetState.INTERACTIVE;
        mPuzzleItemData = puzzle._PuzzleItemData;
        PuzzleUiSetup();
        if (m_HintManager != null)
            m_HintManager.EnableHint(true);
    }

    /// <summary>Restores the pieces that were in place before, and reports those in place after each change.</summary>
    /// <param name="inLaid">Indices of the pieces, as they were reported.</param>
    public void GoOn(string inLaid, Action<string> inKeep)
    {
        mKeep = inKeep;
        var laid = inLaid.Split(',');
        foreach (var piece in mCurrPuzzleItems.Where((_, i) => laid.Contains($"{i}")))
            piece.ClickIn(m_PuzzleSlot);
        if (pIsComplete)
            StartRoutine(Celebrate());
    }

    public void PuzzleUiSetup()
    {
        foreach (var (i, data) in mPuzzleItemData.Index())
        {
            var piece = m_PuzzleSlot.MakePiece(_PieceTemplate, data, i, m_DragDropController._DragableObjectTag);
            piece.Wait(this, data._DraggableItemPosition, 1);
            mCurrPuzzleItems.Add(piece);
        }
    }

    public void ResetGameSetup()
    {
        foreach (var piece in mCurrPuzzleItems)
            piece.Remove();
        mCurrPuzzleItems.Clear();
        mPuzzleItemData = [];
        mTried = null;
        mMisses = 0;
    }

    public bool CheckForCompletion(PuzzleItemUserData[] pieces) =>
        Array.TrueForAll(pieces, piece => piece.pTargetContainerAttachedItem != null);

    /// <summary>Lets a hand drag a piece to its place.</summary>
    public void OnHint()
    {
        if (m_HintManager == null || FindNext() is not { } piece)
            return;
        var place = piece.pPlace!.Transform.Position + new Vector3(piece.pItem._TargetPositionHintOffset, 0);
        m_HintManager.ShowDrag(piece.pPosition, place, Transform, m_PickedWidget != null);
    }

    public void OnStartOver()
    {
        SetUpPuzzle(mCurrentPuzzlePetID);
        Keep();
    }

    public void OnHelp() => _HelpVO.Play(null);

    public void OnExit()
    {
        ResetGameSetup();
        Keep();
        _OnGameStateChanged?.Invoke(GameState.EXIT);
    }

    /// <summary>Returns the piece in the child's hand, the one that was tried last, or any that isn't in place.</summary>
    public PuzzlePiece? FindNext()
    {
        if (m_PickedWidget != null)
            return m_PickedWidget;
        return mTried != null && !mTried.pIsPlaced ? mTried : mCurrPuzzleItems.Find(piece => !piece.pIsPlaced);
    }

    protected virtual void OnPuzzleComplete() => _OnGameStateChanged?.Invoke(GameState.GAME_COMPLETE);

    /// <summary>Places the pieces of a figure in the straw around it.</summary>
    private static PuzzleItemUserData[] Strew((Sprite Picture, Vector2 Middle)[] pieces)
    {
        var places = Straw.Strew(Array.ConvertAll(pieces, piece => piece.Picture.Size));
        return
        [
            .. pieces.Select(
                (piece, i) =>
                    new PuzzleItemUserData
                    {
                        _DraggableItemTexture = piece.Picture,
                        _DraggableItemPosition = places[i],
                        _DraggableItemScale = piece.Picture.Size,
                        _TargetContainerPosition = piece.Middle,
                        _TargetContainerRadius = PuzzleItemUserData.FindRadius(piece.Picture.Size),
                    }
            ),
        ];
    }

    private void Keep() =>
        mKeep?.Invoke(
            string.Join(',', mCurrPuzzleItems.Index().Where(row => row.Item.pIsPlaced).Select(row => row.Index))
        );

    private SceneObject? FindPlaceFor(SceneObject thing) =>
        mCurrPuzzleItems.Count(piece => !piece.pIsPlaced) == 1 ? FindNext()!.pPlace : null;

    private void OnSelectItem(UIWidget widget)
    {
        Effects.Play(_PuzzlePickSFX);
        (widget as PuzzlePiece)!.Lift(this);
    }

    private void OnReleaseItem(UIWidget? widget, UIWidget? below, Vector3 from)
    {
        if (widget is not PuzzlePiece piece)
            return;
        if (piece.Fits(piece.pPlace!, piece.pPosition))
        {
            Effects.Play(_PuzzleDropCorrectSFX);
            piece.ClickIn(m_PuzzleSlot);
            Keep();
            mTried = null;
            mMisses = 0;
            if (pIsComplete)
                StartRoutine(Celebrate());
            return;
        }
        var isOnPicture = UIUtility.IsInside(m_PuzzleSlot.pRectTransform!, piece.pPosition);
        SnapBack(piece);
        // A piece that is put back into the straw isn't a mistake.
        if (!isOnPicture)
            return;
        mMisses = mTried == piece ? mMisses + 1 : 1;
        mTried = piece;
        if (mMisses >= MissesBeforeHint && m_HintManager != null)
            m_HintManager.HintSoon();
        if (mMisses >= MissesBeforeShadow)
            piece.ShowShadow(m_PuzzleSlot);
        if (mMisses >= MissesBeforePlacing)
            StartRoutine(Place(piece));
    }

    private void SnapBack(PuzzlePiece piece)
    {
        Effects.Play(_PuzzleDropWrongSFX);
        piece.GoHome();
    }

    private IEnumerator Place(PuzzlePiece piece)
    {
        yield return Wait.Seconds(Pause);
        if (piece != null && !piece.pIsPlaced && m_PickedWidget == null)
            m_DragDropController.Carry(piece, piece.pPlace!);
    }

    private IEnumerator Celebrate()
    {
        pState = WidgetState.NOT_INTERACTIVE;
        if (m_HintManager != null)
            m_HintManager.EnableHint(false);
        m_PuzzleSlot.Jump();
        yield return Speech.Say(_PuzzleCompleteVO);
        yield return Speech.End(Effects.Play(_PuzzleCompleteSFX));
        yield return Speech.End(Effects.Play(_PuzzlePositiveSFX));
        OnPuzzleComplete();
    }
}
