namespace DEZidaz.Pet;

/// <summary>The barn's doors: to the nest with an egg, to the meadow, behind the curtain to the hats, and to Bruno for another egg.</summary>
public class UIStableZVQ : UIStable
{
    public UIWidget m_BtnHatch;
    public UIWidget m_BtnPlay;
    public UIWidget? m_BtnDressup;

    /// <summary>Asks where to play; without it there is one place.</summary>
    public SceneObject? m_WumblePlayAreaSelection;
    public string m_PlaySceneKey = "PetMeadow";
    public int m_EggCategory = 34;
    public StoreLoader.Selection m_StoreToLoad = new();
    public UILoadOptions m_UILoadOptions = UILoadOptions.CURRENT_SCENE;
    public string m_StoreResourcePathKey = "Store";
    public string m_HatcherySceneKey = "WumbleHatchery";
    public string m_ExitSceneNameKey = "MainMenuScene";
    public LocaleString m_BuyEggText = new("Buy Egg");
    public LocaleString m_HatchEggText = new("Hatch Egg");
    public SoundClip? m_BuyEggRollover;
    public SoundClip? m_HatchEggRollover;

    /// <summary>Heard when an egg lies in the nest already.</summary>
    public SoundClip? _WarmEggRollover;
    public CommonInventory.UIInventorySelectMenu m_UIEggInventoryMenu;
    public UIEggInventorySelect m_UIEggInventory;

    /// <summary>The way to play shows what the pet would like most.</summary>
    public PetWish[] _Wishes;

    public DressUpTransition? m_DressUpTransition;

    /// <summary>Lies in the nest while one is being kept warm.</summary>
    public SceneObject? _WarmEgg;

    /// <summary>Moves the button's egg meanwhile, since the nest may be out of sight.</summary>
    public ClipPlayer _EggSign;

    /// <summary>Who touches the nest itself means its button, too.</summary>
    public ObjectClickable? _Nest;
    public TutorialManagerDressUpZVQ? m_TutorialManagerDressUp;

    private RaisedPet? mWishing;
    private bool mIsBuyingEgg;
    private int mPurchasedEggItemID;
    private bool mIsMakingPet;

    /// <summary>Of the pet on the pedestal.</summary>
    public PetWish pWish { get; private set; }

    /// <summary>
    /// The one on the pedestal. Null while there is none, something lies over the barn, such as the shop, or the child is on its way out.
    /// </summary>
    [Living]
    public RaisedPet? pAwakePet =>
        IsActive
        && pVisible
        && !mIsMakingPet
        && !ResourceManager.pLevelLoading
        && _GlobalExclusiveUI == null
        && _StableManager.pIsReady
        && !_StableManager.IsActivePetSleeping()
            ? _StableManager.pPedestalPetHolder?.pPet
            : null;

    private static bool pHasWarmEgg => Nest.FindEgg() != null;

    private bool pHasEggs => CommonInventoryData.pInstance?.GetItems(m_EggCategory) is { Length: > 0 };

    protected override void OnInitialize()
    {
        base.OnInitialize();
        UIStore.OnStoreClosed += OnStoreClosed;
        m_UIEggInventory.OnEggSelectionDone += CreatePetFromItemData;
        if (_Nest != null)
            _Nest._ObjectClickedCallback += OnNestClicked;
        SetHatchButtonText();
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        UIStore.OnStoreClosed -= OnStoreClosed;
        StoreLoader.OnStoreLoaded -= OnStoreObjectLoaded;
    }

    protected override void Update()
    {
        base.Update();
        if (_WarmEgg != null && _WarmEgg.Active != pHasWarmEgg)
        {
            _WarmEgg.Active = pHasWarmEgg;
            if (pHasWarmEgg)
                _EggSign.Play();
            else
                _EggSign.Stop();
            SetHatchButtonText();
        }
        // Playing needs a pet.
        var hasPet = _StableManager.pIsReady && RaisedPetManager.pCurPetInstance != null;
        if (m_BtnPlay.pVisible != hasPet)
            m_BtnPlay.pVisible = hasPet;
        if (hasPet && RaisedPetManager.pCurPetInstance != mWishing)
            ShowWish(RaisedPetManager.pCurPetInstance!);
        if (m_BtnDressup == null)
            return;
        var canDress =
            hasPet
            && _StableManager.pPedestalPetHolder
                is { pIsPetSleeping: false, pPetData.pStage: > RaisedPetStage.EGGINHAND };
        if (m_BtnDressup.pVisible != canDress)
            m_BtnDressup.pVisible = canDress;
        var isLed = m_TutorialManagerDressUp != null && m_TutorialManagerDressUp.pIsPlayingTutorial;
        var state = isLed || !_StableCouchManager.pWaitingToLoadPets ? WidgetState.INTERACTIVE : WidgetState.DISABLED;
        if (m_BtnDressup.pState != state)
            m_BtnDressup.pState = state;
    }

    public void SetHatchButtonText()
    {
        m_BtnHatch.pText = (pHasEggs ? m_HatchEggText : m_BuyEggText).GetLocalizedString();
        if (pHasWarmEgg)
            m_BtnHatch.SpeakUnderPointer(_WarmEggRollover);
        else if (pHasEggs)
            m_BtnHatch.SpeakUnderPointer(m_HatchEggRollover);
        // "Another one" is nothing to offer to who has none.
        else if (RaisedPetManager.pCurPetData != null)
            m_BtnHatch.SpeakUnderPointer(m_BuyEggRollover);
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == null)
            return;
        if (widget == m_BtnHatch)
            GoToNest();
        else if (widget == m_BtnPlay && m_WumblePlayAreaSelection != null)
            m_WumblePlayAreaSelection.Active = true;
        else if (widget == m_BtnPlay)
            GoToMeadow();
        else if (widget == m_BtnDressup)
            GoToDressUp();
    }

    public void GoToStore()
    {
        if (!Utilities.IsConnectedToWWW())
        {
            ConnectivityMonitor.ForceCheck();
            return;
        }
        mIsBuyingEgg = true;
        StoreLoader.OnStoreLoaded += OnStoreObjectLoaded;
        StoreLoader.Load(m_StoreResourcePathKey, m_StoreToLoad, m_UILoadOptions);
    }

    public void OnStoreObjectLoaded(ResourceLoadEvent inEvent, UIStore? inStore)
    {
        StoreLoader.OnStoreLoaded -= OnStoreObjectLoaded;
        if (inStore != null)
            inStore._SyncPopup.OnPopUpSyncUIClosed += OnStorePopUpSyncUIClosed;
    }

    public void OnStorePopUpSyncUIClosed(bool inSuccess, List<CommonInventoryResponseItem> inItems) =>
        SetHatchButtonText();

    /// <summary>The egg is used up in the call that makes the pet, so nothing is lost and nothing is there twice.</summary>
    public void CreatePetFromItemData(ItemData inEgg)
    {
        // Two hands, or two quick taps, ask for it twice.
        if (mIsMakingPet)
            return;
        mIsMakingPet = true;
        var type = inEgg.GetAttribute("PetTypeID", 1);
        mPurchasedEggItemID = inEgg.ItemID;
        RaisedPetData.CreateNewPet(
            type,
            true,
            true,
            null,
            [new CommonInventoryRequest { ItemID = inEgg.ItemID, Quantity = -1 }],
            RaisedPetCreateEventHandler,
            null
        );
    }

    public void RaisedPetCreateEventHandler(int inType, RaisedPetData? inPet, object? inUserData)
    {
        mIsMakingPet = false;
        // Until the pet is there, the child's own one stays the current pet.
        if (inPet == null)
            return;
        if (CommonInventoryData.pInstance is { } bag && bag.FindItem(mPurchasedEggItemID) is { } egg)
            bag.RemoveItem(egg, 1);
        Nest.Tend(inPet);
        if (this != null)
            Load(m_HatcherySceneKey);
    }

    /// <summary>For who has no pet to leave with.</summary>
    public void OnClose()
    {
        if (RaisedPetManager.pCurPetData == null)
            Load(m_ExitSceneNameKey);
    }

    private static void Load(string key)
    {
        if (GameConfig.GetKeyData(key) is { } level)
            ResourceManager.LoadLevel(level);
    }

    private void ShowWish(RaisedPet pet)
    {
        mWishing = pet;
        pWish = Array.Find(_Wishes, wish => wish.IsNew(pet.pData)) ?? PetWish.Choose(_Wishes, pet.GetMeterValue);
        ((UIButton)m_BtnPlay).pIconSprite = pWish._Icon;
    }

    private void GoToMeadow()
    {
        Activity.UIActivities.ActivityToLoad = pWish._Activity;
        Load(m_PlaySceneKey);
    }

    private void GoToDressUp()
    {
        if (m_TutorialManagerDressUp != null)
            m_TutorialManagerDressUp.GiveHat();
        if (m_DressUpTransition != null)
            m_DressUpTransition.GoToDressUp();
    }

    /// <summary>Who comes back with an egg wants it in the nest.</summary>
    private void OnStoreClosed()
    {
        SetHatchButtonText();
        if (mIsBuyingEgg && pHasEggs)
            GoToNest();
        mIsBuyingEgg = false;
    }

    // To who has no pet yet the nest is so near that the button itself lies over it.
    private void OnNestClicked(SceneObject nest)
    {
        var hasPets = _StableManager.pPedestalPetHolder != null || _StableCouchManager.pHasGuests;
        if (hasPets && _StableManager.pIsReady && pVisible && m_BtnHatch.pState == WidgetState.INTERACTIVE)
            GoToNest();
    }

    private void GoToNest()
    {
        if (Nest.FindEgg() is { } egg)
        {
            if (RaisedPetManager.pCurPetData != egg || !egg.pIsHatching)
                Nest.Tend(egg);
            Load(m_HatcherySceneKey);
        }
        else if (CommonInventoryData.pInstance?.GetItems(m_EggCategory) is [{ Item: { } only }])
        {
            CreatePetFromItemData(only);
        }
        else if (pHasEggs)
        {
            m_UIEggInventory.pVisible = true;
            m_UIEggInventoryMenu.SetCategory(m_EggCategory, true);
            // The button has said so, the shop has not.
            if (!Speech.IsSaying(m_HatchEggRollover))
                Speech.Say(m_HatchEggRollover);
        }
        else
        {
            GoToStore();
        }
    }
}
