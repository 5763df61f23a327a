namespace DEZidaz.Store;

using System.Collections;

/// <summary>
/// Manager of Bruno's shop: the choice of stores, then the shelves of one. Bruno says what is tapped and what it costs. A child without a
/// pet buys its first egg here, and is led to the hatchery.
/// </summary>
public class UIStoreZVQ : UIStore
{
    private const string Stable = "WumbleStablesZVQ";
    private const float ShortageShake = 24;

    /// <summary>Maximum number of items on the counter.</summary>
    private const int MostBought = 6;

    /// <summary>Initial scale of a bought item's picture as it flies to the counter.</summary>
    private const float Flying = 2.4f;

    /// <summary>Key in the child's record, set once it has been told about its first egg.</summary>
    private const string FirstEgg = "FirstEgg";

    public int m_EggCategory;
    public string m_StableSelectionDBUrl = "pfuifirsteggpurchasedb";
    public LocaleString m_FirstEggPurchaseText = new(
        "Wow! Your first egg! You can go to the Pet Playground to hatch it into a brand new pet!"
    );
    public SoundClip? m_FirstEggPurchaseVO;

    /// <summary>Key of the scene in which pets live; empty if there is none.</summary>
    public string m_StableSceneKey = "";

    /// <summary>Key of the scene in which pets hatch; empty if there is none.</summary>
    public string m_HatcherySceneKey = "";

    /// <summary>Animations of Bruno, who waves when the child comes in and cheers when it buys something.</summary>
    public ClipPlayer? _Keeper;

    /// <summary>Items on the counter, bought during this visit.</summary>
    public UIMenu? _Bought;

    private readonly Stack<ScreenType> mScreens = new();
    private string mScrollToCategoryName = "";
    private double mStaysUntil;
    private (Camera? Camera, LayerMask Layers) mWorld;

    static UIStoreZVQ() => Stage.Resetting += () => OnStoreExit = null;

    /// <summary>Raised when the child has left the shop.</summary>
    public static event Action? OnStoreExit;

    public enum ScreenType
    {
        MAIN_MENU,
        CATEGORY,
    }

    public override void OnItemSelected(StoreWidgetUserData entry)
    {
        var chosen = (entry as StoreItemData)?._ItemData;
        // A double tap doesn't start the sentence again.
        if (chosen != null && (entry != pSelectedItem || !Speech.IsSaying(FindName(chosen))))
            Announce(chosen);
        _UIStorePreview.pIsSingle = chosen != null && IsFirstEgg(chosen);
        base.OnItemSelected(entry);
        if (chosen != null && _ItemCostDisplayBoard != null)
            _ItemCostDisplayBoard.pText = $"{chosen.Cost}";
    }

    public override void OnPurchaseDone(List<CommonInventoryResponseItem> items)
    {
        base.OnPurchaseDone(items);
        Gesture("Cheer");
    }

    public override void OnPopUpSyncUIClosed(bool success, List<CommonInventoryResponseItem> items)
    {
        base.OnPopUpSyncUIClosed(success, items);
        if (success)
            PutOnCounter();
        if (
            items.Count == 0
            || CommonInventoryData.pInstance?.FindItem(items[0].ItemID)?.Item is not { } bought
            || !IsFirstEgg(bought)
        )
            return;
        UserState.AddTutorial(FirstEgg);
        // Without a scene to hatch it in, the egg can only be admired.
        var (ok, yes) = SceneOf(m_StableSceneKey) == null ? ("OnClose", "") : ("", nameof(GoToStable));
        var dialog = GameUtilities.DisplayGenericDB(
            m_StableSelectionDBUrl,
            m_FirstEggPurchaseText.GetLocalizedString(),
            "",
            Owner,
            ok,
            yes,
            "",
            "",
            true
        );
        if (dialog == null)
            return;
        dialog.SetClip(m_FirstEggPurchaseVO);
        // Shows the egg that was bought.
        if (dialog.Owner.FindBelow("Egg") is { } egg && egg.Get<Image>() is { } picture)
            MessageAsset.Load<Texture>(bought.IconName, "Error Loading : ", icon =>
                picture.Sprite = icon == null ? picture.Sprite : icon.ToSprite(new Vector2(.5f))
            );
        if (
            dialog._BtnYes == null
            || dialog._BtnYes.FindWidget("Flash") is not { } flash
            || flash.Get<UIAnim2D>() is not { } flicker
        )
            return;
        flash.pVisible = true;
        flicker.Play("Flash");
    }

    /// <summary>Callback for a dialog that has to be downloaded first. Unused; kept for compatibility.</summary>
    public void OnFirstEggPurchaseDBLoaded(Template? template)
    {
        if (template == null || template.Copy().Get<UIGenericDB>() is not { } dialog)
            return;
        dialog._MessageObject = Owner;
        dialog.SetDestroyOnClick(true);
    }

    public void GoToStable()
    {
        if (Companion.pOwned is { pIsHatching: true } && SceneOf(m_HatcherySceneKey) is { } nest)
            ResourceManager.LoadLevel(nest);
        else if (SceneOf(m_StableSceneKey) is { } scene && ResourceManager.pCurrentLevel != Stable)
            ResourceManager.LoadLevel(scene);
        else
            Leave();
    }

    public override void ExitStore()
    {
        // Restores the view of the world before the next frame, which is drawn without the shop.
        ShowWorld();
        base.ExitStore();
    }

    /// <summary>Lets Bruno speak, and shakes the purse. Opens a dialog only if the shop has to close or there is no voice line.</summary>
    public override void ShowDialog(string text, SoundClip? clip, string closeMessage)
    {
        if (closeMessage == nameof(ExitStore) || clip == null)
        {
            // Leaving in this way raises OnStoreExit, too, as when the child goes by itself.
            base.ShowDialog(text, clip, closeMessage == nameof(ExitStore) ? nameof(Leave) : closeMessage);
            return;
        }
        Speech.Say(clip);
        Gesture("Think");
        var isForGems = (pSelectedItem as StoreItemData)?._ItemData.GetPurchaseType() == ItemPurchaseType.CashCurrency;
        var purse = isForGems ? _TxtGemsTotal : _TxtCoinsTotal;
        if (purse != null)
            Tween.Tween.Shake2D(purse.Owner, .5f, ShortageShake, null);
    }

    protected override void OnInitialize()
    {
        base.OnInitialize();
        HideWorld();
        SetExclusive();
        OnStoreLoadedEvent += ShowShelves;
        mScrollToCategoryName = _EnterCategoryName;
        if (_EnterStoreName.Length == 0)
            mScreens.Push(ScreenType.MAIN_MENU);
        ShowScreen(ScreenType.MAIN_MENU);
        _UIStoreMainMenu.pVisible = _EnterStoreName.Length == 0;
    }

    protected override void Start()
    {
        base.Start();
        Gesture("Wave");
    }

    protected override void Update()
    {
        base.Update();
        if (_Keeper != null && !_Keeper.IsPlaying())
            _Keeper.CrossFade("Idle");
    }

    protected override void OnDisable()
    {
        RemoveExclusive();
        base.OnDisable();
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        // A double tap goes one page back, not out of the shop.
        if (widget != _BackButton || Clock.Game < mStaysUntil)
            return;
        ResetStoreData();
        if (mScreens.TryPop(out var screen) && screen == ScreenType.CATEGORY)
        {
            ShowScreen(ScreenType.MAIN_MENU);
            mStaysUntil = Clock.Game + DoubleTap;
        }
        if (mScreens.Count == 0)
            Leave();
    }

    protected override void OnDestroy()
    {
        ShowWorld();
        base.OnDestroy();
    }

    private static bool IsLeft(string level) => level.Length > 0 && level != ResourceManager.pCurrentLevel;

    private static string? SceneOf(string key) =>
        key.Length > 0 && GameConfig.GetKeyData(key) is { Length: > 0 } scene ? scene : null;

    // Stops the main camera from drawing the world, which the shop's wall covers.
    private void HideWorld()
    {
        if (Camera.Main is not { } camera || camera.Layers == LayerMask.Nothing)
            return;
        mWorld = (camera, camera.Layers);
        camera.Layers = LayerMask.Nothing;
    }

    private void ShowWorld()
    {
        if (mWorld.Camera != null)
            mWorld.Camera.Layers = mWorld.Layers;
    }

    private bool IsFirstEgg(ItemData item) =>
        item.HasCategory(m_EggCategory) && Companion.pOwned == null && !UserState.TutorialComplete(FirstEgg);

    // If the shop is a scene of its own, the child returns to the previous one.
    private void Leave()
    {
        var isScene = ResourceManager.pCurrentLevel == GameConfig.GetKeyData("StoreScene");
        ExitStore();
        OnStoreExit?.Invoke();
        if (isScene)
            ResourceManager.LoadLevel(
                IsLeft(StoreLoader.pReturnLevel)
                    ? StoreLoader.pReturnLevel
                    : GameConfig.GetKeyData("MainMenuScene") ?? ""
            );
    }

    private void ShowShelves(StoreInfo store, StoreFilter? filter, string category)
    {
        ShowScreen(ScreenType.CATEGORY);
        _UIStoreCategoryMenu.CreateMenuItems(store, category);
        if (!mScreens.Contains(ScreenType.CATEGORY))
            mScreens.Push(ScreenType.CATEGORY);
        StartRoutine(ScrollToCategory());
        OpenKeptBox();
    }

    /// <summary>Opens a loot box that was bought, but not opened, since the server couldn't be reached.</summary>
    private void OpenKeptBox()
    {
        if (CommonInventoryData.pInstance is not { } things || _SyncPopup.pVisible)
            return;
        var offered = mStoreData.SelectMany(store => store._Items ?? []);
        if (offered.FirstOrDefault(item => item.IsPrizeItem() && things.GetQuantity(item.ItemID) > 0) is { } box)
            _SyncPopup.OpenBox(box);
    }

    private IEnumerator ScrollToCategory()
    {
        yield return Wait.EndOfFrame;
        if (mScrollToCategoryName.Length > 0 && _UIStoreCategoryMenu.FindWidget(mScrollToCategoryName) is { } wanted)
            _UIStoreCategoryMenu.ScrollItemToCenter(wanted);
        mScrollToCategoryName = "";
    }

    private void ShowScreen(ScreenType screen)
    {
        var isShelf = screen == ScreenType.CATEGORY;
        _UIStoreMainMenu.pVisible = !isShelf;
        _UIStoreCategoryMenu.pVisible = _UIStoreCategoryItemsMenu.pVisible = _UIStorePreview.pVisible = isShelf;
        if (_ItemCostDisplayBoard != null)
            _ItemCostDisplayBoard.pVisible = isShelf;
    }

    /// <summary>Lets the picture of a bought item fly from the dialog to the counter.</summary>
    private void PutOnCounter()
    {
        var shown = _SyncPopup._Item;
        if (_Bought == null || shown == null || shown.pTexture == null)
            return;
        if (_Bought.pChildWidgets.Count == MostBought)
            _Bought.RemoveWidget(_Bought.pChildWidgets[0], destroy: true);
        var thing = _Bought.AddWidget("Thing");
        thing.pTexture = shown.pTexture;
        var flying = thing._RawImageBackground!.Owner;
        var flight = new Tween.TweenParam(.5f, Tween.EaseType.EaseInOutCubic);
        Tween.Tween.MoveTo(flying, shown.pPosition, thing.pPosition, flight);
        Tween.Tween.ScaleTo(flying, new Vector3(Flying, Flying, 1), Vector3.One, flight);
    }

    private static SoundClip? FindName(ItemData item) => Library.Load<SoundClip>(item.Rollover?.DialogName ?? "");

    private void Announce(ItemData item)
    {
        var currency = item.GetPurchaseType() == ItemPurchaseType.CashCurrency ? "gems" : "coins";
        Speech.Say(FindName(item), Library.Load<SoundClip>($"shop-{currency}-{item.GetFinalCost()}"));
        Gesture("Point");
    }

    private void Gesture(string clip)
    {
        if (_Keeper != null)
            _Keeper.CrossFade(clip, .2f);
    }
}
