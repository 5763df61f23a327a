/*
 * Keeps the barn's buttons in step with the couch and the pet by polling both managers every
 * frame, so nothing has to notify this screen of a change. Clicks go the other way, to the same
 * two managers, and their effect shows at the next update.
 */
namespace DEZidaz.Pet;

/// <summary>Base screen of the barn: scrolling the couch, putting the pet to sleep, and leaving.</summary>
public class UIStable : UI
{
    public StableManager _StableManager;
    public StableCouchManager _StableCouchManager;
    public UIWidget m_BtnPetScrollLeft;
    public UIWidget m_BtnPetScrollRight;
    public UIWidget? m_BtnPutPetToSleep;
    public UIWidget? m_BtnWakePet;
    public bool m_ScrollEntirePage = true;

    protected override void Update()
    {
        base.Update();
        UpdateButtons();
    }

    public void UpdateButtons()
    {
        var hasPages = _StableManager.pIsReady && _StableCouchManager.pPageCount > 1;
        // At either end of the couch the arrow stays visible but is disabled; both arrows vanish
        // when there is only one page.
        Turn(m_BtnPetScrollLeft, hasPages, _StableCouchManager.CanScrollPageLeft());
        Turn(m_BtnPetScrollRight, hasPages, _StableCouchManager.CanScrollPageRight());
        // The pattern also fails without a pet or its data, which hides both the sleep and the
        // wake button.
        var hasPet =
            _StableManager.pIsReady
            && _StableManager.pPedestalPetHolder is { pPetData: { pStage: not RaisedPetStage.EGGINHAND } };
        var isSleeping = _StableManager.IsActivePetSleeping();
        Show(m_BtnPutPetToSleep, hasPet && !isSleeping);
        Show(m_BtnWakePet, hasPet && isSleeping);
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == null)
            return;
        // With three seats, a click moves the couch by 3 pets in page mode and otherwise by 1; the
        // sign gives the direction.
        var step = m_ScrollEntirePage ? _StableCouchManager.pSeatCount : 1;
        if (widget == m_BtnPetScrollLeft)
            _StableCouchManager.ScrollPets(-step);
        else if (widget == m_BtnPetScrollRight)
            _StableCouchManager.ScrollPets(step);
        else if (widget == m_BtnPutPetToSleep)
            _StableManager.PutActivePetToSleep();
        else if (widget == m_BtnWakePet)
            _StableManager.WakeActivePet();
        else if (widget == _BackButton)
            _StableManager.Exit();
    }

    private static void Turn(UIWidget button, bool isVisible, bool canTurn)
    {
        Show(button, isVisible);
        var state = canTurn ? WidgetState.INTERACTIVE : WidgetState.DISABLED;
        if (button.pState != state)
            button.pState = state;
    }

    private static void Show(UIWidget? button, bool isVisible)
    {
        // Runs every frame, so the property is written only when it changes.
        if (button != null && button.pVisible != isVisible)
            button.pVisible = isVisible;
    }
}
