namespace DEZidaz.Pet;

using DEZidaz.Currency;

/// <summary>The first visit to the barn: Bruno gives the coins for an egg, and the egg goes into the nest.</summary>
public class TutorialManagerStablesZVQ : TutorialManager
{
    private const float StoreDelay = 1;
    private const string GivenKey = "EggCoinsGiven";

    public int m_EggCategory = 34;
    public string m_EggpurchaseAsyncMessage = "EggPurchased";
    public string m_StoreLoadedAsyncMessage = "OnStoreLoaded";

    /// <summary>Coins.</summary>
    public int m_RewardTicketCount = 200;

    /// <summary>Where it is noted that they were given.</summary>
    public string m_RewardItemKey = "RewardAccessory";
    public int m_StepIndexAfterEggPurchase = 3;
    public int m_StepIndexAfterHatchDone = 4;
    public int m_DotCompletetionForMapTut = 2;

    /// <summary>Points at the nest.</summary>
    public SceneObject? _Hand;

    /// <summary>In the shop: the one points at the eggs, then the other at the price.</summary>
    public SceneObject? _EggHand;
    public SceneObject? _PriceHand;

    /// <summary>What the shop says to who has chosen an egg and waits.</summary>
    public SoundClip? _PriceVO;

    /// <summary>What the barn says to those who have no pet yet.</summary>
    public SoundClip? _Greeting;

    private UIStore? mUIStore;
    private bool mIsStoreTicketAwarded;
    private PairData? mRewardPairData;

    /// <summary>A child that got the coins before, but left without an egg, gets only what it has spent since.</summary>
    private int pPresent =>
        mRewardPairData?.GetBoolValue(GivenKey, false) == true
            ? Math.Max(0, m_RewardTicketCount - Money.pGameCurrency)
            : m_RewardTicketCount;

    public override void OnLevelReady()
    {
        // A child that left before its egg opened is led back to the nest.
        var isHatching = RaisedPetManager.pCurPetData is { pStage: RaisedPetStage.HATCHING };
        if (RaisedPetManager.pCurPetData != null && !isHatching)
            mCurrentTutIndex = m_StepIndexAfterHatchDone;
        else if (isHatching || CommonInventoryData.pInstance?.GetItems(m_EggCategory) is { Length: > 0 })
            mCurrentTutIndex = m_StepIndexAfterEggPurchase;
        if (TutorialComplete() || FirstCare.IsDue(RaisedPetManager.pCurPetData))
            return;
        if (isHatching)
        {
            // The barn itself speaks of the egg.
            if (_Hand != null)
                _Hand.Active = true;
            return;
        }
        _StepEndedEvent += OnStepEnded;
        StoreLoader.OnStoreLoaded += OnStoreObjectLoaded;
        PairDataConfig.pInstance?.Load(m_RewardItemKey, (data, _) => mRewardPairData = data, null);
        // The barn finishes its sentence before the first step speaks.
        var greeting = Array.Find([_Greeting, StableManager.pInstance?.m_HatchingEgglingVO], line =>
            Speech.IsSaying(line)
        );
        PlayTutorial();
        if (greeting != null)
            Speech.Say(greeting, pCurrentStep?._VO);
    }

    public override void SpecificTutorialActions()
    {
        if (_Hand != null)
            _Hand.Active = mCurrentTutIndex == 0 || mCurrentTutIndex == m_StepIndexAfterEggPurchase;
    }

    public override void RestoreUI()
    {
        if (_Hand != null)
            _Hand.Active = false;
    }

    protected override void Update()
    {
        var shop = mIsStoreTicketAwarded ? null : mUIStore.OrNull();
        var hasChosen = shop != null && shop.pSelectedItem != null;
        // Nobody asks it to choose again: the hand shows how to go on.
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
        // Only the way to the first egg is led: who has one may leave as it came.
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

    /// <summary>The way leads past the eggs.</summary>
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

    /// <summary>Once, and before it has to be paid.</summary>
    public void OnBuyButtonClicked(int inQuantity, bool inShowPopUp)
    {
        if (mIsStoreTicketAwarded)
            return;
        // It has chosen: nobody asks it to again while it looks at its egg.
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
        LeaveStore();
        UIStore.OnStoreClosed += OnStoreClosed;
    }

    /// <summary>After the last one the tutorial ends by itself.</summary>
    public void OnStepEnded(int inIndex, string inName, bool inQuit)
    {
        if (inIndex >= _TutSteps.Length - 1)
            _StepEndedEvent -= OnStepEnded;
    }

    // The purse is as full as it will be when the child buys.
    private void ShowPresent()
    {
        if (mUIStore != null)
            mUIStore.pPresent = mIsStoreTicketAwarded ? 0 : pPresent;
    }

    // Until then Bruno speaks, and he may lead the child straight to its egg.
    private void OnStoreClosed()
    {
        UIStore.OnStoreClosed -= OnStoreClosed;
        _CanRepeatOnIdle = true;
        TutorialManagerAsyncMessage(m_EggpurchaseAsyncMessage);
        // With a single egg it is on its way already: the sentence would be cut off after a word.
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
