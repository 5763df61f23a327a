namespace DEZidaz.Pet;

/// <summary>Main screen of the barn, with the ways to the nest, the meadow, the wardrobe and the egg shop.</summary>
public class UIStableZVQ : UIStable
{
    public UIWidget m_BtnHatch;
    public UIWidget m_BtnPlay;
    public UIWidget? m_BtnDressup;

    /// <summary>Dialog for choosing where to play; if null, the play button leads straight to the meadow.</summary>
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

    /// <summary>Name of the hatch button, spoken while an egg is in the nest.</summary>
    public SoundClip? _WarmEggRollover;
    public CommonInventory.UIInventorySelectMenu m_UIEggInventoryMenu;
    public UIEggInventorySelect m_UIEggInventory;

    /// <summary>Possible needs of the pet; the play button shows the most urgent one.</summary>
    public PetWish[] _Wishes;

    public DressUpTransition? m_DressUpTransition;

    /// <summary>The egg in the nest, shown while one is incubating.</summary>
    public SceneObject? _WarmEgg;

    /// <summary>Animates the egg on the button while one is incubating, since the nest may be out of view.</summary>
    public ClipPlayer _EggSign;

    /// <summary>Touch area of the nest itself; works like the hatch button.</summary>
    public ObjectClickable? _Nest;
    public TutorialManagerDressUpZVQ? m_TutorialManagerDressUp;

    private RaisedPet? mWishing;
    private bool mIsBuyingEgg;
    private int mPurchasedEggItemID;
    private bool mIsMakingPet;

    /// <summary>The most urgent need of the current pet.</summary>
    public PetWish pWish { get; private set; }

    /// <summary>
    /// The pet on the pedestal. Null if there is none or it sleeps, while the shop or a dialog covers the barn, and
    /// while the child is leaving.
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
        // Without a pet there is nothing to play with.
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
        // The voice-over offers "another egg", which makes no sense for a child without pets.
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

    /// <summary>
    /// Creates a pet from an egg. The server consumes the egg in the same request, so it can't be lost or used twice.
    /// </summary>
    public void CreatePetFromItemData(ItemData inEgg)
    {
        // Ignore a second tap while the request is running.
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
        // If the request failed, the current pet stays the same.
        if (inPet == null)
        {
            if (this != null)
                SetHatchButtonText();
            return;
        }
        if (CommonInventoryData.pInstance is { } bag && bag.FindItem(mPurchasedEggItemID) is { } egg)
            bag.RemoveItem(egg, 1);
        Nest.Tend(inPet);
        if (this != null)
            Load(m_HatcherySceneKey);
    }

    /// <summary>Leaves the barn; only for a child without a pet.</summary>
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

    /// <summary>After buying an egg, go straight to the nest.</summary>
    private void OnStoreClosed()
    {
        SetHatchButtonText();
        if (mIsBuyingEgg && pHasEggs)
            GoToNest();
        mIsBuyingEgg = false;
    }

    // Without pets, the nest is shown in close-up and the hatch button itself covers it.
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
            HushHatchButton();
            if (RaisedPetManager.pCurPetData != egg || !egg.pIsHatching)
                Nest.Tend(egg);
            Load(m_HatcherySceneKey);
        }
        else if (CommonInventoryData.pInstance?.GetItems(m_EggCategory) is [{ Item: { } only }])
        {
            HushHatchButton();
            CreatePetFromItemData(only);
        }
        else if (pHasEggs)
        {
            m_UIEggInventory.pVisible = true;
            m_UIEggInventoryMenu.SetCategory(m_EggCategory, true);
            // Only needed after a purchase: on a tap, the button has already said it.
            if (!Speech.IsSaying(m_HatchEggRollover))
                Speech.Say(m_HatchEggRollover);
        }
        else
        {
            GoToStore();
        }
    }

    // The hatchery starts with its own voice-over, which would cut off the button's.
    private void HushHatchButton() => m_BtnHatch._HoverEffects._Clip._AudioClip = null;
}
