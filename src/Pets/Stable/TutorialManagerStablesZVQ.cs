namespace DEZidaz.Pet;

using DEZidaz.Currency;
using DEZidaz.Tween;

/// <summary>
/// Tutorial for the first visit to the barn: Bruno gives the coins for an egg, and the egg goes into the nest.
/// </summary>
public class TutorialManagerStablesZVQ : TutorialManager
{
    private const float StoreDelay = 1;
    private const float HandDelay = 1;
    private const string GivenKey = "EggCoinsGiven";

    public int m_EggCategory = 34;
    public string m_EggpurchaseAsyncMessage = "EggPurchased";
    public string m_StoreLoadedAsyncMessage = "OnStoreLoaded";

    /// <summary>Number of coins that Bruno gives.</summary>
    public int m_RewardTicketCount = 200;

    /// <summary>Key of the record that stores whether the coins were given.</summary>
    public string m_RewardItemKey = "RewardAccessory";
    public int m_StepIndexAfterEggPurchase = 3;
    public int m_StepIndexAfterHatchDone = 4;
    public int m_DotCompletetionForMapTut = 2;

    /// <summary>Guide hand that points at the nest.</summary>
    public SceneObject? _Hand;

    /// <summary>Guide hands in the shop: first one at the eggs, then one at the price.</summary>
    public SceneObject? _EggHand;
    public SceneObject? _PriceHand;

    /// <summary>Idle prompt of the shop once an egg has been selected.</summary>
    public SoundClip? _PriceVO;

    /// <summary>The barn's greeting for children without a pet.</summary>
    public SoundClip? _Greeting;

    private UIStore? mUIStore;
    private bool mIsStoreTicketAwarded;
    private PairData? mRewardPairData;

    /// <summary>
    /// Coins still to give. If the child got them earlier but left without an egg, the amount is topped up.
    /// </summary>
    private int pPresent =>
        mRewardPairData?.GetBoolValue(GivenKey, false) == true
            ? Math.Max(0, m_RewardTicketCount - Money.pGameCurrency)
            : m_RewardTicketCount;

    public override void OnLevelReady()
    {
        // If the child left before its egg had hatched, lead it back to the nest.
        var isHatching = RaisedPetManager.pCurPetData is { pStage: RaisedPetStage.HATCHING };
        if (RaisedPetManager.pCurPetData != null && !isHatching)
            mCurrentTutIndex = m_StepIndexAfterHatchDone;
        else if (isHatching || CommonInventoryData.pInstance?.GetItems(m_EggCategory) is { Length: > 0 })
            mCurrentTutIndex = m_StepIndexAfterEggPurchase;
        if (TutorialComplete() || FirstCare.IsDue(RaisedPetManager.pCurPetData))
            return;
        if (isHatching)
        {
            // The barn itself has a voice-over about the egg.
            ShowHand(true);
            return;
        }
        _StepEndedEvent += OnStepEnded;
        StoreLoader.OnStoreLoaded += OnStoreObjectLoaded;
        PairDataConfig.pInstance?.Load(m_RewardItemKey, (data, _) => mRewardPairData = data, null);
        // Let the barn's greeting finish before the first step's voice-over.
        var greeting = Array.Find([_Greeting, StableManager.pInstance?.m_HatchingEgglingVO], line =>
            Speech.IsSaying(line)
        );
        PlayTutorial();
        if (greeting != null)
            Speech.Say(greeting, pCurrentStep?._VO);
    }

    public override void SpecificTutorialActions() =>
        ShowHand(mCurrentTutIndex == 0 || mCurrentTutIndex == m_StepIndexAfterEggPurchase);

    public override void RestoreUI() => ShowHand(false);

    protected override void Update()
    {
        var shop = mIsStoreTicketAwarded ? null : mUIStore.OrNull();
        var hasChosen = shop != null && shop.pSelectedItem != null;
        // An egg is selected: prompt for the purchase instead of another choice.
        if (hasChosen)
        {
            WaitAnew();
            if (_PriceVO != null)
                shop!.Get<Invitation>()?.SetIdleVOs([_PriceVO]);
        }
        base.Update();
        if (_EggHand != null)
            _EggHand.Active = shop != null && !hasChosen;
        if (_PriceHand != null)
            _PriceHand.Active = hasChosen;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        LeaveStore();
        UIStore.OnStoreClosed -= OnStoreClosed;
        if (
            MapProgressionTutorialManager.pInstance is { } map
            && map != null
            && Map.pCurrentMap?.GetNumSubProductCompleted() == m_DotCompletetionForMapTut
        )
            map.TutorialManagerAsyncMessage("MyPetTutorialEnd");
    }

    public void OnStoreObjectLoaded(ResourceLoadEvent inEvent, UIStore? inStore)
    {
        if (inStore == null)
            return;
        // Only the purchase of the first egg is guided; afterward the shop works as usual.
        if (TutorialComplete() || mCurrentTutIndex >= m_StepIndexAfterEggPurchase)
        {
            StoreLoader.OnStoreLoaded -= OnStoreObjectLoaded;
            return;
        }
        mUIStore = inStore;
        _EggHand.OrNull()?.SetParent(inStore.Owner, false);
        _PriceHand.OrNull()?.SetParent(inStore.Owner, false);
        inStore._UIStorePreview.OnBuyButtonClicked += OnBuyButtonClicked;
        inStore._SyncPopup.OnPopUpSyncUIClosed += OnStorePopUpSyncUIClosed;
        DisableStoreNavigation();
        CallLater(nameof(ShowRewardDB), StoreDelay);
    }

    /// <summary>Locks the shop's back button and navigation, so that the child can only buy an egg.</summary>
    public void DisableStoreNavigation()
    {
        if (mUIStore == null)
            return;
        if (mUIStore._BackButton != null)
            mUIStore._BackButton.pState = WidgetState.DISABLED;
        if (mUIStore.Owner.GetBelow<UINavigation>() is { } bar)
            bar.pState = WidgetState.DISABLED;
    }

    public void ShowRewardDB()
    {
        ShowPresent();
        TutorialManagerAsyncMessage(m_StoreLoadedAsyncMessage);
    }

    public override void OnNextButtonClicked()
    {
        base.OnNextButtonClicked();
        ShowPresent();
    }

    /// <summary>Pays out the coins, once, just before they are spent.</summary>
    public void OnBuyButtonClicked(int inQuantity, bool inShowPopUp)
    {
        if (mIsStoreTicketAwarded)
            return;
        // No more prompts to choose while the egg is being bought.
        mIsStoreTicketAwarded = true;
        _CanRepeatOnIdle = false;
        Money.AddMoney(pPresent, true);
        ShowPresent();
        mRewardPairData?.SetValueAndSave(GivenKey, "true");
    }

    public void OnStorePopUpSyncUIClosed(bool inSuccess, List<CommonInventoryResponseItem> inItems)
    {
        if (mUIStore != null && mUIStore._BackButton != null)
            mUIStore._BackButton.pState = WidgetState.INTERACTIVE;
        // The child may try again, or come back later: there is no egg yet for the next step.
        if (!inSuccess)
            return;
        LeaveStore();
        UIStore.OnStoreClosed += OnStoreClosed;
    }

    /// <summary>Unsubscribes after the last step; the tutorial then ends by itself.</summary>
    public void OnStepEnded(int inIndex, string inName, bool inQuit)
    {
        if (inIndex >= _TutSteps.Length - 1)
            _StepEndedEvent -= OnStepEnded;
    }

    private void ShowHand(bool isShown)
    {
        if (_Hand == null || _Hand.Active == isShown)
            return;
        _Hand.Active = isShown;
        // Until then, the camera is on its way to the nest.
        if (isShown)
            _Hand.PopIn(HandDelay);
    }

    // Shows the coins in the shop's purse before they are paid out.
    private void ShowPresent()
    {
        if (mUIStore != null)
            mUIStore.pPresent = mIsStoreTicketAwarded ? 0 : pPresent;
    }

    // Continues the tutorial only now: until the shop has closed, Bruno speaks and may lead the child straight to its
    // egg.
    private void OnStoreClosed()
    {
        UIStore.OnStoreClosed -= OnStoreClosed;
        _CanRepeatOnIdle = true;
        TutorialManagerAsyncMessage(m_EggpurchaseAsyncMessage);
        // A single egg goes to the nest at once, which would cut the sentence off: don't start it.
        if (CommonInventoryData.pInstance?.GetItems(m_EggCategory) is { Length: 1 })
            Speech.Stop(pCurrentStep?._VO);
    }

    private void LeaveStore()
    {
        StoreLoader.OnStoreLoaded -= OnStoreObjectLoaded;
        if (mUIStore == null)
            return;
        mUIStore._UIStorePreview.OnBuyButtonClicked -= OnBuyButtonClicked;
        mUIStore._SyncPopup.OnPopUpSyncUIClosed -= OnStorePopUpSyncUIClosed;
        mUIStore = null;
    }
}
