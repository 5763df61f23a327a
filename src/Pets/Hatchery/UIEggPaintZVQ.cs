namespace DEZidaz.Pet.Hatching;

/// <summary>Puts a short puzzle between the brush and the hatching: who is in the egg wants to be helped.</summary>
public class UIEggPaintZVQ : UIEggPaint
{
    public string m_ExitSceneNameKey;
    public HatchingGameConfig[] m_HatchingGameConfig = [];

    /// <summary>Bears the egg's name, if it has one, and leads back to where that was chosen.</summary>
    public UIButton? m_BtnWumbleName;
    public AudioSequencer m_PaintIntroVO = new();
    public AudioSequencer m_PuzzleIntroVO = new();

    private HatchManager? mHatchManager;
    private bool mTutorialIdleRepeat;

    public HatchingGame pHatchingGameToPlay
    {
        get
        {
            var own = Array.Find(m_HatchingGameConfig, one => one._Grade == ProductSettingsZVQ.pGrade);
            return own == null ? HatchingGame.SHAPE_PUZZLE : own._Game;
        }
    }

    protected override void OnInitialize()
    {
        base.OnInitialize();
        if (_EggManager._MsgObject != null) mHatchManager = _EggManager._MsgObject.Get<HatchManager>();
        if (m_BtnWumbleName == null) return;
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
        (mTutorialIdleRepeat, tutorial._CanRepeatOnIdle) = (tutorial._CanRepeatOnIdle, false);
        if (m_BtnWumbleName != null) m_BtnWumbleName.pState = WidgetState.DISABLED;
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        if (mHatchManager is { _TutorialManagerRef: { } tutorial } && tutorial != null) tutorial._CanRepeatOnIdle = mTutorialIdleRepeat;
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget != m_BtnWumbleName) return;
        if (_EggManager._MsgObject != null) _EggManager._MsgObject.Send("OnStepBack");
        UICursorManager.SetCursor(UICursorManager.DefaultCursor, true);
    }

    public override void OnHatchSelected() => InitHatchPuzzle();

    public override void InitHatchPuzzle() => InitHatch();

    public override void InitHatch() => OnEggSelected(RaisedPetManager.pCurrentPetType);

    public override void ExitUI()
    {
        base.ExitUI();
        Ways.Go(m_ExitSceneNameKey);
    }
}
