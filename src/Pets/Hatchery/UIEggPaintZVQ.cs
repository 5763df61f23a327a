/*
 * Puts a shape puzzle or a tangram between painting and hatching. InitHatchPuzzle picks the game
 * by grade, hands it the saved positions and Keep as the way to save new ones, and subscribes to
 * its state. OnGameStateChanged then puts the puzzle away and either hatches the egg or brings the
 * painting back. Where the chosen puzzle isn't set, the egg hatches without one. While the
 * hatchery's tutorial is pending, its messages take the place of the intro voices.
 */
namespace DEZidaz.Pet.Hatching;

using ZVQMiniGames.Puzzle;
using Tangram = ZVQMiniGames.Puzzle.TangramGame.GameManager;

/// <summary>
/// Painting screen with a short puzzle between painting and hatching, chosen by the child's school grade.
/// </summary>
public class UIEggPaintZVQ : UIEggPaint
{
    public Tangram? m_HatchPuzzleManager;
    public UIHatchPuzzleGame? m_UIShapePuzzle;
    public string m_ExitSceneNameKey;
    public HatchingGameConfig[] m_HatchingGameConfig = [];

    /// <summary>Shows the pet's name, if it has one, and leads back to the name selection.</summary>
    public UIButton? m_BtnWumbleName;

    /// <summary>Small copy of the painted egg, for the nest in the puzzle's picture.</summary>
    public SceneObject? _SmallEgg;
    public AudioSequencer m_PaintIntroVO = new();
    public AudioSequencer m_PuzzleIntroVO = new();

    [Living]
    private HatchManager? mHatchManager
    {
        get => field.OrNull();
        set;
    }
    private bool mTutorialIdleRepeat;

    public HatchingGame pHatchingGameToPlay
    {
        get
        {
            // The first entry for the grade wins. A grade without an entry gets the shape puzzle,
            // so the list needs to name just the exceptions.
            var own = Array.Find(m_HatchingGameConfig, one => one._Grade == ProductSettingsZVQ.pGrade);
            return own == null ? HatchingGame.SHAPE_PUZZLE : own._Game;
        }
    }

    /// <summary>Saved positions of the puzzle's pieces, in the format of the current puzzle.</summary>
    private string mLaid => _EggManager.pData?.FindAttrData($"{pHatchingGameToPlay}")?.Value ?? "";

    protected override void OnInitialize()
    {
        base.OnInitialize();
        // Without a message object the manager stays null, and OnEnable and InitHatchPuzzle then
        // act as if no tutorial were pending.
        if (_EggManager._MsgObject != null)
            mHatchManager = _EggManager._MsgObject.Get<HatchManager>();
        if (m_BtnWumbleName == null)
            return;
        m_BtnWumbleName.pText = RaisedPetManager.pCurPetData?.Name ?? "";
        m_BtnWumbleName.pVisible = m_BtnWumbleName.pText.Length > 0;
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        if (mHatchManager is not { pIsTutorialPending: true })
        {
            m_PaintIntroVO.Play(Owner);
            return;
        }
        var tutorial = mHatchManager._TutorialManagerRef!;
        tutorial.TutorialManagerAsyncMessage(mHatchManager._TutorialAsyncPaintMessage);
        mTutorialIdleRepeat = tutorial._CanRepeatOnIdle;
        tutorial._CanRepeatOnIdle = false;
        if (m_BtnWumbleName != null)
            m_BtnWumbleName.pState = WidgetState.DISABLED;
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        if (mHatchManager is { } hatchery && hatchery._TutorialManagerRef != null)
            hatchery._TutorialManagerRef._CanRepeatOnIdle = mTutorialIdleRepeat;
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget != m_BtnWumbleName)
            return;
        if (_EggManager._MsgObject != null)
            _EggManager._MsgObject.Send("OnStepBack");
        // The paint menu has set the painting cursor, which must not stay when this button leads
        // away from painting.
        UICursorManager.SetCursor(UICursorManager.DefaultCursor, true);
    }

    public override void OnHatchSelected() => InitHatchPuzzle();

    /// <summary>Starts the puzzle for the child's grade; if there is none, the egg hatches at once.</summary>
    public override void InitHatchPuzzle()
    {
        var type = RaisedPetManager.pCurrentPetType;
        // A child that sees its first tangram is told how it works.
        var isIntroduced =
            pHatchingGameToPlay == HatchingGame.TANGRAM
            && m_HatchPuzzleManager.OrNull()?.m_TutorialManager.OrNull()?.TutorialComplete() == false;
        // The game for the grade and its object must both be there. If the grade asks for a
        // tangram but m_HatchPuzzleManager is null, the shape puzzle doesn't step in: the last
        // branch hatches the egg.
        if (pHatchingGameToPlay == HatchingGame.SHAPE_PUZZLE && m_UIShapePuzzle != null)
        {
            m_UIShapePuzzle.Owner.Active = true;
            m_UIShapePuzzle.SetUpPuzzle(type);
            m_UIShapePuzzle.GoOn(mLaid, Keep);
            // PutPuzzleAway has to remove this handler again. If it didn't, a second start after
            // an exit would subscribe twice, and one GAME_COMPLETE would call InitHatch twice.
            m_UIShapePuzzle._OnGameStateChanged += OnGameStateChanged;
            PutEggInto(m_UIShapePuzzle.Owner);
        }
        else if (pHatchingGameToPlay == HatchingGame.TANGRAM && m_HatchPuzzleManager != null)
        {
            m_HatchPuzzleManager._OnGameStateChanged += OnGameStateChanged;
            m_HatchPuzzleManager.SetVisibility(true);
            // The tangram is taken out of the hierarchy before it is placed, so zero position and
            // identity rotation don't depend on a parent. Its UI is a separate object and is
            // detached on its own. PutPuzzleAway gives both a parent again.
            m_HatchPuzzleManager.Owner.SetParent(null);
            m_HatchPuzzleManager.Transform.Position = Vector3.Zero;
            m_HatchPuzzleManager.Transform.Rotation = Quaternion.Identity;
            m_HatchPuzzleManager._UITangramPuzzle.Owner.SetParent(null);
            m_HatchPuzzleManager.SetPuzzleTypeID(type);
            m_HatchPuzzleManager.GoOn(mLaid, Keep);
            PutEggInto(m_HatchPuzzleManager._UITangramPuzzle.Owner);
        }
        else
        {
            // Returning here keeps the puzzle's voices below from playing over the hatching.
            InitHatch();
            return;
        }
        // At most one introduction starts here. The hatchery's tutorial comes first. Otherwise
        // m_PuzzleIntroVO plays, unless isIntroduced is true, which means that the tangram's own
        // tutorial exists and isn't complete yet.
        if (mHatchManager is { pIsTutorialPending: true } hatchery)
            hatchery._TutorialManagerRef!.TutorialManagerAsyncMessage(hatchery._TutorialAsyncPuzzleMessage);
        else if (!isIntroduced)
            m_PuzzleIntroVO.Play(Owner);
    }

    public void OnGameStateChanged(GameState inState)
    {
        // Other states are progress within the puzzle and change nothing here.
        if (inState is not (GameState.EXIT or GameState.GAME_COMPLETE))
            return;
        // This comes first for both outcomes, so the handler is gone and the puzzle hidden before
        // hatching or painting goes on.
        PutPuzzleAway();
        if (inState == GameState.GAME_COMPLETE)
        {
            InitHatch();
            return;
        }
        // After EXIT the egg can be painted further. Showing the menu also takes up its selected
        // tool again, with cursor and stamp.
        SetVisibility(true, true);
        if (mMenu != null)
            mMenu.SetVisibility(true);
    }

    public override void InitHatch() => OnEggSelected(RaisedPetManager.pCurrentPetType);

    public override void ExitUI()
    {
        base.ExitUI();
        Ways.Go(m_ExitSceneNameKey);
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        // During the game it isn't a child of this object, so destroy it explicitly.
        if (m_HatchPuzzleManager == null)
            return;
        // The tangram's UI isn't destroyed along with the manager, as both are detached
        // separately, so it goes first, while the manager still leads to it.
        if (m_HatchPuzzleManager._UITangramPuzzle != null)
            Destroy(m_HatchPuzzleManager._UITangramPuzzle.Owner);
        Destroy(m_HatchPuzzleManager.Owner);
    }

    private void Keep(string laid)
    {
        if (_EggManager.pData is not { } egg)
            return;
        // The key is the game's name, such as TANGRAM, and mLaid reads by the same key. The two
        // puzzles therefore don't overwrite each other's positions. Saving at once keeps them for
        // a later visit.
        egg.SetAttrData($"{pHatchingGameToPlay}", laid, DataType.STRING);
        egg.SaveData();
    }

    private void PutEggInto(SceneObject puzzle)
    {
        // The puzzle needs a child called Picture. Without it the small egg is left as it is, and
        // the puzzle still runs.
        if (_SmallEgg == null || puzzle.FindChild("Picture") is not { } picture)
            return;
        _SmallEgg.SetParent(picture, false);
        _SmallEgg.Active = true;
        if (_EggManager.pData?.pTexture is { } painted)
            EggulatorEgg.Dress(_SmallEgg, painted);
    }

    private void PutPuzzleAway()
    {
        // Both puzzles are put away, whichever was played. Removing a handler that was never added
        // does nothing, so this needs no record of the game that ran.
        if (m_UIShapePuzzle != null)
        {
            m_UIShapePuzzle._OnGameStateChanged -= OnGameStateChanged;
            m_UIShapePuzzle.Owner.Active = false;
        }
        if (m_HatchPuzzleManager == null)
            return;
        m_HatchPuzzleManager._OnGameStateChanged -= OnGameStateChanged;
        m_HatchPuzzleManager.SetVisibility(false);
        // The new parent is that of this object, so the tangram ends up beside it and not below
        // it. OnDestroy therefore has to destroy it after a game too.
        m_HatchPuzzleManager.Owner.SetParent(Owner.Parent);
        m_HatchPuzzleManager._UITangramPuzzle.Owner.SetParent(Owner.Parent);
    }
}
