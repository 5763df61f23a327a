/*
 * Runs the meadow's screen as a cycle of choosing an activity, offering its items and buying more.
 * DoSetUp builds the activity menu, picks the first activity and slides the tray out. OnSelected
 * then receives the picks: an activity goes on to UIActivitiesMenu.SetCategory, which loads it and
 * fills the tray, while an item may close the tray. PlaySlidAnim and FinishSliding maintain
 * mIsTweening and mIsMenuHidden, which clicks, tray requests and Update consult. Update shows the
 * shop button when the tray runs out, and the store events lead to OnStoreClosed, which refills
 * it.
 */
namespace DEZidaz.Pet.Activity;

using System.Collections;
using DEZidaz.CommonInventory;
using DEZidaz.Tween;

/// <summary>
/// Main screen of the meadow: the activity menu and a sliding tray with the items for the selected activity.
/// </summary>
public class UIActivities : UI
{
    /// <summary>Activity to start with instead of the default; cleared once used.</summary>
    public static string ActivityToLoad = "";

    public ActivityDataConfig m_ActivityDataConfig;
    public PetPlayEnvironmentSelectionUI? m_PetPlayEnvironmentSelectionUI;
    public UIActivitiesMenu m_UIActivitiesMenu;
    public UIActivityItemsMenu m_UIActivityItemsMenu;
    public UIButton? m_BtnLocationSwitcher;
    public UIButton m_BtnCloseMenu;
    public UIButton m_BtnOpenMenu;
    public UIButton? m_BtnStore;

    /// <summary>Shown in an otherwise empty tray; opens the shop.</summary>
    public UIButton? _BtnRefill;
    public SoundClip? _RefillVO;
    public UIButton? m_BtnStables;

    /// <summary>The tray's panels, outermost first.</summary>
    public AnimInfo[] m_AnimInfos = [];
    public string m_StorePathKey = "";
    public UILoadOptions m_UILoadOptions;
    public StoreLoader.Selection m_StoreToLoad = new();
    public string m_WumbleStable = "WumbleStable";
    public string m_BackgroundMusicPoolName = "Activity_Pool";

    private string mSelectedActivity = "";
    private bool mAutoHideMenuOnItemSelection;
    /// <summary>
    /// Set from the first panel's start until the last one has arrived. Slides are relative to a
    /// panel's current position, so a second slide begun in between would leave the panels
    /// displaced.
    /// </summary>
    private bool mIsTweening;
    /// <summary>
    /// Changes only when a slide ends, so it is still true while the tray is opening; read it
    /// together with mIsTweening.
    /// </summary>
    private bool mIsMenuHidden = true;
    /// <summary>
    /// Clock.Tick of the last selection that was handled, by which OnSelected drops a second one in
    /// the same tick.
    /// </summary>
    private float mSelectedFrameCount = -1;

    static UIActivities() => Stage.Resetting += () => ActivityToLoad = "";

    public string pSelectedActivity => mSelectedActivity;

    /// <summary>
    /// True while a guide hand leads to another activity, so that an empty tray doesn't send the child to the shop.
    /// </summary>
    [NotInScene]
    public bool pIsLed { get; set; }

    /// <summary>True while the tray is open and has nothing but the button to the shop.</summary>
    public bool pIsEmpty => _BtnRefill != null && _BtnRefill.pVisible;

    /// <summary>Called when the level has finished loading.</summary>
    public void OnWaitListCompleted()
    {
        // Without a pet, go to the barn, where the eggs are.
        if (RaisedPetManager.pCurPetData is null or { pStage: < RaisedPetStage.EGGINHAND or RaisedPetStage.HATCHING })
            Ways.Go(m_WumbleStable);
        else
            DoSetUp();
    }

    public void DoSetUp()
    {
        if (m_PetPlayEnvironmentSelectionUI != null)
            m_PetPlayEnvironmentSelectionUI.OnDBClosed += OnPetPlayEnvironmentSelectionUIClosed;
        // The buttons must exist before FindWidget can look up the starting activity by name.
        m_UIActivitiesMenu.CreateMenuItems(m_ActivityDataConfig.pActivityInfo);
        // With ActivityToLoad "Toys" the screen starts with the toys whatever the default is; with
        // "" the configured default is used.
        var name = ActivityToLoad.Length > 0 ? ActivityToLoad : m_ActivityDataConfig.pActivityInfo.pDefaultActivityName;
        if (!string.IsNullOrEmpty(name))
            m_UIActivitiesMenu.pSelectedWidget = m_UIActivitiesMenu.FindWidget(name);
        m_BtnCloseMenu.Owner.SetParent(m_UIActivityItemsMenu.Owner);
        if (_BtnRefill != null)
            _BtnRefill.Owner.SetParent(m_UIActivityItemsMenu.Owner, false);
        ActivityToLoad = "";
        PlaySlidAnim(m_AnimInfos, 0, true);
    }

    /// <summary>
    /// If the tray is already open but empty, the request repeats the spoken hint about the shop
    /// instead, unless that is still being said.
    /// </summary>
    public void OpenActivityTray()
    {
        if (mIsMenuHidden && !mIsTweening)
            PlaySlidAnim(m_AnimInfos, 0, true);
        else if (pIsEmpty && !Speech.IsSaying(_RefillVO))
            Speech.Say(_RefillVO);
    }

    /// <summary>
    /// Starts at the last panel, since closing runs backwards; does nothing if the tray is hidden
    /// or still sliding.
    /// </summary>
    public void CloseActivityTray()
    {
        if (!mIsMenuHidden && !mIsTweening)
            PlaySlidAnim(m_AnimInfos, m_AnimInfos.Length - 1, false);
    }

    /// <summary>
    /// Counterpart of the Reset in OnClick: play resumes once the location panel has closed,
    /// provided that an activity is loaded.
    /// </summary>
    public void OnPetPlayEnvironmentSelectionUIClosed() => m_UIActivitiesMenu.pActivityManager.OrNull()?.StartPetPlay();

    protected override void Update()
    {
        base.Update();
        if (_BtnRefill == null)
            return;
        // Used-up items stay as inactive widgets, and the item in use is the selected widget: check both.
        var isEmpty =
            !pIsLed
            && !mIsMenuHidden
            && !mIsTweening
            && m_UIActivityItemsMenu.pVisible
            && m_UIActivityItemsMenu.pSelectedWidget == null
            && !m_UIActivityItemsMenu.pChildWidgets.Exists(one =>
                one.Owner.Active && one.pData is InventorySelectItemData
            );
        // Goes on only when the state changes, so the invitation starts once per emptying and not
        // on every tick. The visibility is set before the routine starts because InviteToShop
        // reads it through pIsEmpty.
        if (_BtnRefill.pVisible == isEmpty)
            return;
        _BtnRefill.pVisible = isEmpty;
        if (isEmpty)
            StartRoutine(InviteToShop());
    }

    // Waits until the activity's name has been spoken.
    private IEnumerator InviteToShop()
    {
        yield return Wait.While(() => Speech.pIsSpeaking);
        // Checked again after the wait, as the tray may have been closed or refilled while the
        // speech was running.
        if (pIsEmpty)
            Speech.Say(_RefillVO);
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        if (mIsTweening)
            return;
        base.OnClick(widget, eventData);
        if (widget == m_BtnLocationSwitcher && m_PetPlayEnvironmentSelectionUI != null)
        {
            // The running activity is reset while the child chooses a place;
            // OnPetPlayEnvironmentSelectionUIClosed starts it again.
            m_PetPlayEnvironmentSelectionUI.Owner.Active = true;
            m_UIActivitiesMenu.pActivityManager.OrNull()?.Reset();
        }
        else if (widget == m_BtnOpenMenu)
            PlaySlidAnim(m_AnimInfos, 0, true);
        else if (widget == m_BtnCloseMenu)
            PlaySlidAnim(m_AnimInfos, m_AnimInfos.Length - 1, false);
        else if (widget == m_BtnStore || widget == _BtnRefill)
            OnStoreButtonClicked();
        else if (widget == m_BtnStables)
            Ways.Go(m_WumbleStable);
    }

    protected override void OnSelected(UIWidget? widget, UI fromUI)
    {
        // The first condition covers only items, so an activity can still be chosen during a
        // slide. The second lets one selection through per tick.
        if (mIsTweening && fromUI == m_UIActivityItemsMenu || mSelectedFrameCount == Clock.Tick)
            return;
        base.OnSelected(widget, fromUI);
        // A deselection leaves before the tick is recorded, so it doesn't block the real selection
        // that may follow in the same tick.
        if (widget == null || fromUI == null)
            return;
        mSelectedFrameCount = Clock.Tick;
        if (fromUI == m_UIActivityItemsMenu)
        {
            // The flag was copied from the entry of the activity chosen last, so each activity
            // decides whether its tray closes after a pick.
            if (mAutoHideMenuOnItemSelection)
                CloseActivityTray();
        }
        else if (widget.pData is ActivityMenuWidgetData entry)
        {
            if (entry.pBackgroundMusic != null)
                SoundChannel.Play(entry.pBackgroundMusic, m_BackgroundMusicPoolName, true);
            mAutoHideMenuOnItemSelection = entry.pAutoHideMenuOnItemSelection;
            // Choosing the current activity again must not reload it; only its music and the
            // auto-hide flag have been applied by now.
            if (entry.pName == mSelectedActivity)
                return;
            mSelectedActivity = entry.pName;
            m_UIActivitiesMenu.SetCategory(entry);
        }
    }

    protected override void OnDestroy()
    {
        // The store events are static and would otherwise keep calling this screen after its end.
        // Removing a handler that isn't subscribed does nothing, so no check is needed.
        base.OnDestroy();
        StoreLoader.OnStoreLoaded -= OnStoreOpened;
        UIStore.OnStoreClosed -= OnStoreClosed;
    }

    // Slides the panels one after another: first to last to open, last to first to close.
    private void PlaySlidAnim(AnimInfo[] panels, int index, bool isOut)
    {
        // Covers a tray without panels: opening starts at 0 and closing at -1, both outside the
        // array, and the buttons and flags still reach their final state.
        if (index < 0 || index >= panels.Length)
        {
            FinishSliding(isOut);
            return;
        }
        mIsTweening = true;
        // The button would cover the panel that slides in.
        if (isOut)
            m_BtnOpenMenu.pVisible = false;
        var panel = panels[index];
        // The target is relative: with a distance of 300, a panel at x = -300 opens to 0 and
        // closes back to -300. This only works if openings and closings alternate, which the
        // callers' checks on mIsTweening and mIsMenuHidden support.
        var start = panel._AnimObject.AnchoredPosition;
        // Replaced on every slide, because it captures the index and direction. With three panels,
        // opening runs 0, 1, 2 and closing 2, 1, 0; the step past either end finishes the slide.
        panel._Param.pOnTweenCompleteCallback = _ =>
        {
            var next = index + (isOut ? 1 : -1);
            if (next >= 0 && next < panels.Length)
                PlaySlidAnim(panels, next, isOut);
            else
                FinishSliding(isOut);
        };
        Tween.MoveTo(
            panel._AnimObject,
            start,
            start + new Vector2(isOut ? panel._MoveDistance : -panel._MoveDistance, 0),
            panel._Param
        );
    }

    /// <summary>
    /// Unlocks the input and leaves exactly one of the open and close buttons visible.
    /// </summary>
    private void FinishSliding(bool isOut)
    {
        mIsTweening = false;
        mIsMenuHidden = !isOut;
        m_BtnCloseMenu.pVisible = isOut;
        m_BtnOpenMenu.pVisible = !isOut;
    }

    private void OnStoreButtonClicked()
    {
        // Subscribed before the load is requested, so that the answer can't be missed.
        StoreLoader.OnStoreLoaded += OnStoreOpened;
        // Opens the shop at the current activity's category; before the first selection, the
        // configured category stays.
        if (mSelectedActivity.Length > 0)
            m_StoreToLoad._Category = mSelectedActivity;
        StoreLoader.Load(m_StorePathKey, m_StoreToLoad._Store, m_StoreToLoad._Category, m_UILoadOptions);
    }

    private void OnStoreOpened(ResourceLoadEvent loadEvent, UIStore? store)
    {
        // Handles one answer per request. A null store means that nothing opened, so there is no
        // closing to wait for.
        StoreLoader.OnStoreLoaded -= OnStoreOpened;
        if (store != null)
            UIStore.OnStoreClosed += OnStoreClosed;
    }

    private void OnStoreClosed()
    {
        UIStore.OnStoreClosed -= OnStoreClosed;
        // Fills the tray again for the selected activity, so that it reflects what the child now
        // owns; without a selected activity the tray is left alone.
        if (m_UIActivitiesMenu.pSelectedWidget.OrNull()?.pData is ActivityMenuWidgetData entry)
            m_UIActivityItemsMenu.SetCategory(entry.pCategoryIDs, true);
    }
}
