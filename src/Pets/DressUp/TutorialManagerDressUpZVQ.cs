namespace DEZidaz.Pet;

using System.Collections;

/// <summary>Tutorial for the wardrobe: the child is given its first hat, and a hand shows how to put it on.</summary>
public class TutorialManagerDressUpZVQ : TutorialManager
{
    private const string RewardedKey = "AccessoryRewarded";
    private const int MapDots = 2;
    private const int ChoosingStep = 2;

    public string m_LastSceneKey = "MainMenuScene";
    public TutorialManager? m_TutorialManagerStablesZVQ;
    public UIMenu m_UIAccessoryItemsMenu;
    public int m_RewardItemId = 16297;
    public int m_IgnoreItemId = 16546;
    public UI? m_UINavigation;
    public UI? m_UIGameHUD;
    public string m_RewardItemKey = "RewardAccessory";

    /// <summary>Button to the wardrobe; hidden while the pet sleeps.</summary>
    public UIWidget? _Button;

    /// <summary>Guide hand that points at the button.</summary>
    public SceneObject? _Hand;

    private UIWidget? mAccessoryItemToFlash;
    private PairData? mRewardPairData;
    private bool mIsGiven;

    public bool pIsPlayingTutorial { get; private set; }

    public int pTutorialIndex => mCurrentTutIndex;

    private bool mCanDress => _Button == null || _Button.pVisible;

    public override void OnLevelReady()
    {
        if (m_TutorialManagerStablesZVQ != null && !m_TutorialManagerStablesZVQ.TutorialComplete())
            return;
        if (FirstCare.IsDue(RaisedPetManager.pCurPetData))
            return;
        // A pet may already wear a hat from the shop. The tutorial would only lock the other tabs.
        if (RaisedPetManager.pCurPetData?.GetAccessoryItemID(RaisedPetAccType.Hat) > 0)
            return;
        if (ResourceManager.pLastLevel != GameConfig.GetKeyData(m_LastSceneKey) || TutorialComplete())
            return;
        _TutorialCompleteEvent += OnTutorialComplete;
        _StepEndedEvent += OnStepEnd;
        PairDataConfig.pInstance?.Load(m_RewardItemKey, OnAccPairDataLoaded, null);
    }

    protected override void Update()
    {
        var waitsAtCurtain = pIsPlayingTutorial && mCurrentTutIndex == 0;
        // Don't repeat the prompts while the shop is open, nor those of the wardrobe once the child has left it.
        _CanRepeatOnIdle =
            UI._GlobalExclusiveUI == null && (waitsAtCurtain ? mCanDress : m_UIAccessoryItemsMenu.pVisibleInHierarchy);
        if (_Hand != null)
            _Hand.Active = waitsAtCurtain && mCanDress;
        base.Update();
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        SetBars(WidgetState.INTERACTIVE);
        pIsPlayingTutorial = false;
        _TutorialCompleteEvent -= OnTutorialComplete;
        _StepEndedEvent -= OnStepEnd;
    }

    public void OnAccPairDataLoaded(PairData? inData, object? inUserData)
    {
        if (inData == null || this == null)
            return;
        GiveHat(inData);
        SetBars(WidgetState.NOT_INTERACTIVE);
        if (MapProgressionTutorialManager.IsDotTutorialInprogress(MapDots))
            return;
        StartRoutine(Begin());
    }

    /// <summary>Gives the hat to a child who opens the wardrobe before the tutorial has started.</summary>
    public void GiveHat() =>
        PairDataConfig.pInstance?.Load(
            m_RewardItemKey,
            (record, _) =>
            {
                if (record != null && this != null)
                    GiveHat(record);
            },
            null
        );

    /// <summary>
    /// Highlights the item to choose. Called for each entry that has loaded: the first one, which takes accessories
    /// off, may be the only one until then.
    /// </summary>
    public void FlashInventoryItem()
    {
        if (!pIsPlayingTutorial || m_UIAccessoryItemsMenu.pChildWidgets is not [var first, .. var others])
            return;
        if (
            others.Count > 0
            && first.pData is CommonInventory.InventorySelectItemData entry
            && entry.pItemID == m_IgnoreItemId
        )
        {
            first.pState = WidgetState.NOT_INTERACTIVE;
            first = others[0];
        }
        if (mAccessoryItemToFlash == first)
            return;
        Flash(false);
        mAccessoryItemToFlash = first;
        Flash(true);
    }

    public void OnStepEnd(int inIndex, string inName, bool inQuit)
    {
        if (inIndex != ChoosingStep)
            return;
        Flash(false);
        // Unlock the first entry, which takes accessories off.
        if (m_UIAccessoryItemsMenu.pChildWidgets is [var first, ..])
            first.pState = WidgetState.INTERACTIVE;
    }

    public void OnTutorialComplete() => pIsPlayingTutorial = false;

    private IEnumerator Begin()
    {
        yield return Wait.Until(() => mCanDress);
        pIsPlayingTutorial = true;
        PlayTutorial();
    }

    private void GiveHat(PairData record)
    {
        mRewardPairData = record;
        if (mIsGiven || record.GetBoolValue(RewardedKey, false) || CommonInventoryData.pInstance is not { } things)
            return;
        mIsGiven = true;
        things.AddItem(m_RewardItemId, 1);
        things.Save(
            (isSaved, _, _) =>
            {
                if (isSaved)
                    record.SetValueAndSave(RewardedKey, "true");
            },
            null
        );
    }

    private void Flash(bool isOn)
    {
        if (
            mAccessoryItemToFlash == null
            || mAccessoryItemToFlash.FindWidget("Flash") is not { } flash
            || flash == null
        )
            return;
        flash.pVisible = isOn;
        if (flash.Get<UIAnim2D>() is not { } animation)
            return;
        if (isOn)
            animation.Play("Flash");
        else
            animation.Stop();
    }

    private void SetBars(WidgetState state)
    {
        if (m_UINavigation != null)
            m_UINavigation.pState = state;
        if (m_UIGameHUD != null)
            m_UIGameHUD.pState = state;
    }
}
