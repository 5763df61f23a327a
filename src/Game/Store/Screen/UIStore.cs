/*
 * Runs a store screen from opening to purchase. Start connects the menus, the preview and the
 * popups, then loads the requested store or plays the intro. Choosing a store or a page leads
 * through SelectStore to LoadStores, whose callback reaches OnStoreLoaded; that fills the pages,
 * picks one and passes the data on. A purchase runs through BuyCurrentItem to _SyncPopup, which
 * answers with OnPurchaseDone and OnPopUpSyncUIClosed. mStoreInfo, mStoreData and mStoreFilter
 * describe what is open.
 */
namespace DEZidaz.Store;

/// <summary>
/// Manager of a store: its pages, their items, the preview and the purchase. The parts of the screen only raise events, which are connected
/// here.
/// </summary>
public class UIStore : UI
{
    private const string SoundPool = "SFX_Pool";

    /// <summary>Seconds after a dialog closes in which a double tap can't select an item behind it.</summary>
    protected const float DoubleTap = .5f;

    /// <summary>Store that opens next; empty once it is open.</summary>
    public static string _EnterStoreName = "";

    /// <summary>Page that opens next; empty once it is open.</summary>
    public static string _EnterCategoryName = "";

    /// <summary>Seconds after which cached stores are reloaded; below 0 never.</summary>
    public float _TimeToForceStoreLoad = -1;
    public UIWidget? _TxtCoinsTotal;
    public UIWidget? _TxtGemsTotal;
    public UIWidget? _ItemCostDisplayBoard;
    public StoreDataConfig _StoreDataConfig;
    public UIStoreMainMenu _UIStoreMainMenu;
    public UIStoreCategoryMenu _UIStoreCategoryMenu;
    public UIStoreCategoryItemsMenu _UIStoreCategoryItemsMenu;
    public UIStorePreview _UIStorePreview;
    public UIStoreBuyPopUp? _BuyPopup;
    public UIStoreSyncPopUp _SyncPopup;
    public AudioSequencer _IntroVO = new();

    protected List<StoreData> mStoreData = [];
    protected StoreInfo? mStoreInfo;
    protected StoreFilter? mStoreFilter;
    /// <summary>
    /// Number of the latest load. LoadStores and ResetStoreData raise it, so the callback of an
    /// earlier load no longer matches and is dropped.
    /// </summary>
    private int mLoads;

    /// <summary>
    /// Static fields and events outlive a single screen. Without this, old subscribers would still
    /// be called after a reset, and an old request could open a store.
    /// </summary>
    static UIStore() =>
        Stage.Resetting += () =>
        {
            _EnterStoreName = "";
            _EnterCategoryName = "";
            OnStoreOpen = null;
            OnStoreClosed = null;
        };

    public static event Action<UIStore>? OnStoreOpen;
    public static event Action? OnStoreClosed;

    /// <summary>Raised with the store, the filter of its page, and the name of the page.</summary>
    public event Action<StoreInfo, StoreFilter?, string>? OnStoreLoadedEvent;

    /// <summary>Item that was last bought on this page, or -1.</summary>
    public int pBoughtItemID { get; private set; } = -1;
    public StoreMenuItemData? pSelectedCategory { get; private set; }
    public StoreWidgetUserData? pSelectedItem { get; set; }
    /// <summary>
    /// Set when a purchase goes to _SyncPopup, and cleared once it is confirmed or a store is
    /// selected or reset.
    /// </summary>
    public PurchaseItemData? pCurrentPurchaseItem { get; private set; }

    /// <summary>Coins that the child will be given when it buys something. Purse and shelves already include them.</summary>
    [NotInScene]
    public int pPresent
    {
        get;
        set
        {
            // Stored first, because OnMoneyUpdated reads it for the total and hands it to the
            // items menu.
            field = value;
            OnMoneyUpdated();
        }
    }

    /// <summary>Also called if the store couldn't be loaded, so that whoever has made room for it can undo that.</summary>
    internal static void TellClosed() => OnStoreClosed?.Invoke();

    /// <summary>
    /// The names travel in the static fields: LoadSelectedStore reads the store, and OnStoreLoaded
    /// reads the page once the data has arrived.
    /// </summary>
    public void LoadStore(string storeName, string categoryName)
    {
        _EnterStoreName = storeName;
        _EnterCategoryName = categoryName;
        LoadSelectedStore();
    }

    public virtual void LoadSelectedStore()
    {
        if (!pVisible)
            return;
        if (_StoreDataConfig.FindStore(_EnterStoreName) is { } store)
            SelectStore(store);
        else
            ZVDebug.LogError("There are no stores present");
    }

    public void SelectStore(StoreInfo store)
    {
        pBoughtItemID = -1;
        pCurrentPurchaseItem = null;
        pSelectedItem = null;
        LoadStores(store);
    }

    public virtual void OnStoreSelected(StoreInfo store) => SelectStore(store);

    public void SelectCategory(StoreMenuItemData category)
    {
        if (mStoreInfo == null)
            return;
        // A page change runs through a full store load. The name waits in the static field until
        // OnStoreLoaded has refilled the pages and can tell whether this one has items.
        _EnterCategoryName = category._Name;
        SelectStore(mStoreInfo);
    }

    /// <summary>
    /// Depends on the flags that OnStoreLoaded sets, so a page without items to show counts as
    /// missing, as does every page while no store is open.
    /// </summary>
    public bool IsCategoryExists(string name) => mStoreInfo?.GetCategory(name)?._IsEnabled == true;

    /// <summary>Returns the page to open if none was requested.</summary>
    public StoreMenuItemData? GetNextStoreMenuItemData()
    {
        if (mStoreInfo == null)
            return null;
        // The mobile default comes first, then the general default, then the first enabled page.
        // If the usual page is disabled and the menu is off, on, on, the second page opens.
        var usual = mStoreInfo.GetCategory(mStoreInfo._MobileDefaultCatName) ?? mStoreInfo.GetDefaultCategory();
        if (usual is { _IsEnabled: true })
            return usual;
        if (Array.Find(mStoreInfo._MenuData, page => page._IsEnabled) is { } other)
            return other;
        // No page has items, so the usual one is enabled anyway and the store opens on an empty
        // page. If there is no usual page either, null is returned and the caller logs it.
        usual?._IsEnabled = true;
        return usual;
    }

    public virtual void OnItemSelected(StoreWidgetUserData entry)
    {
        if (entry == pSelectedItem)
            return;
        pSelectedItem = entry;
        _UIStorePreview.PreviewSelectedItem(entry, pSelectedCategory);
    }

    public virtual void OnBuyButtonClicked(int quantity, bool showBuyPopup)
    {
        if (pSelectedItem is StoreItemData item)
            BuyCurrentItem(item, quantity, showBuyPopup);
    }

    /// <summary>Buys an item, unless the child owns it, hasn't unlocked it, or can't pay for it.</summary>
    public void BuyCurrentItem(StoreItemData entry, int quantity, bool showBuyPopup)
    {
        // Owned items are only refused here if the store displays them; otherwise ValidateItemData
        // already keeps them off the shelf. The popup later calls the overload with two
        // parameters, which checks only the balance, so ownership and rank must be tested before
        // it opens.
        if (
            mStoreInfo is { _ShowPurchasedItem: true }
            && CommonInventoryData.pInstance?.IsMaxCountInInventory(entry._ItemData) == true
        )
        {
            ShowDialog(
                StoreText.GetTextByID("Purchased Item Lock"),
                StoreText.GetClipByID("Purchased Item Lock"),
                "OnClose"
            );
        }
        else if (
            mStoreFilter is not { _DisableRankCheck: true }
            && entry.IsRankLocked(out var required, mStoreInfo?._RankTypeID ?? 0)
        )
        {
            ShowLock(entry._ItemData, required);
        }
        else if (showBuyPopup && _BuyPopup != null)
        {
            ShowBuyPopup(true, entry);
        }
        else
        {
            BuyCurrentItem(entry, quantity);
        }
    }

    /// <summary>Asks how many units to buy.</summary>
    public void ShowBuyPopup(bool show, StoreItemData item)
    {
        if (_BuyPopup == null)
            return;
        if (show)
            _BuyPopup.SetItemData(item, 1);
        _BuyPopup.pVisible = show;
    }

    public virtual void BuyCurrentItem(StoreItemData item, int count)
    {
        // A double tap must not buy twice: each purchase is shown before the next one starts.
        if (_SyncPopup.pVisible)
            return;
        pCurrentPurchaseItem = new PurchaseItemData(item._ItemData, item._StoreID, count);
        // The record performs the check itself, so it is created first. It must stay set on
        // success, because OnPurchaseDone reads it, and is dropped if the money is short.
        if (pCurrentPurchaseItem.HasEnoughCurrency(out var text))
        {
            _SyncPopup.PurchaseItem(pCurrentPurchaseItem);
            return;
        }
        pCurrentPurchaseItem = null;
        ShowDialog(text?._Text.GetLocalizedString() ?? "", text?._Clip, "OnClose");
    }

    /// <summary>Called when the server has confirmed the purchase, while its dialog is still open.</summary>
    public virtual void OnPurchaseDone(List<CommonInventoryResponseItem> items)
    {
        SoundChannel.Play(mStoreInfo?._CompletedSFX, SoundPool, true);
        SoundChannel.Play(mStoreInfo?._CompletedVO, Speech.Pool, true);
        _UIStorePreview.PurchaseSuccessful(items);
        // The sounds and the preview don't need the record, but the bought ID and the message do,
        // so it is cleared only after both.
        if (pCurrentPurchaseItem == null)
            return;
        pBoughtItemID = pCurrentPurchaseItem._ItemData.ItemID;
        Owner.Send("SetStoreItemPurchasedAchievement", pCurrentPurchaseItem);
        pCurrentPurchaseItem = null;
    }

    public virtual void OnPopUpSyncUIClosed(bool success, List<CommonInventoryResponseItem> items)
    {
        // Done whether or not the purchase succeeded. The cards are rebuilt, so their owned marks
        // and price colors match the current inventory and balance.
        _UIStoreCategoryItemsMenu.Refresh(mStoreData, mStoreFilter);
        _UIStorePreview.OnPopUpSyncUIClosed(success, items);
        // A second tap 0.2 seconds after closing meets a list that doesn't react; LetChoose frees
        // it after half a second.
        _UIStoreCategoryItemsMenu.pState = WidgetState.NOT_INTERACTIVE;
        CallLater(nameof(LetChoose), DoubleTap);
    }

    public virtual void ShowDialog(string text, SoundClip? clip, string closeMessage) =>
        ShowWindow(text, clip, closeMessage);

    public void OnMoneyUpdated()
    {
        // With 120 coins and a present of 30 this shows 150. Gems have no such addition.
        if (_TxtCoinsTotal != null)
            _TxtCoinsTotal.pText = $"{Money.pGameCurrency + pPresent}";
        if (_TxtGemsTotal != null)
            _TxtGemsTotal.pText = $"{Money.pCashCurrency}";
        _UIStoreCategoryItemsMenu.OnMoneyUpdated(pPresent);
        _UIStorePreview.ShowIfAffordable();
    }

    public virtual void ResetStoreData()
    {
        _EnterStoreName = "";
        _EnterCategoryName = "";
        // Makes a load that is still running outdated, so its callback can't refill the store
        // after the reset.
        mLoads++;
        pBoughtItemID = -1;
        mStoreData = [];
        mStoreInfo = null;
        mStoreFilter = null;
        pSelectedItem = null;
        pCurrentPurchaseItem = null;
        pSelectedCategory = null;
    }

    public virtual void ExitStore()
    {
        TellClosed();
        _UIStorePreview.ExitStore();
        ResetStoreData();
        // Climbs to the topmost ancestor, so everything under the same root is destroyed along
        // with the store.
        var root = Owner;
        while (root.Parent != null)
            root = root.Parent;
        Destroy(root);
    }

    public void LetChoose() => _UIStoreCategoryItemsMenu.pState = WidgetState.INTERACTIVE;

    protected override void Start()
    {
        base.Start();
        _StoreDataConfig._StoreLocaleTexts.Install();
        _UIStoreMainMenu.OnStoreSelected += OnStoreSelected;
        _UIStoreCategoryMenu.OnCategoryChanged += SelectCategory;
        _UIStoreCategoryItemsMenu.OnItemSelected += OnItemSelected;
        _UIStorePreview.OnBuyButtonClicked += OnBuyButtonClicked;
        // The preview borrows the menu's test, so both count the present in the same way. It is
        // set before OnMoneyUpdated below, which asks the preview to show affordability.
        _UIStorePreview.pIsAffordable = _UIStoreCategoryItemsMenu.IsAffordable;
        _SyncPopup.OnPurchaseDone += OnPurchaseDone;
        _SyncPopup.OnPopUpSyncUIClosed += OnPopUpSyncUIClosed;
        if (_BuyPopup != null)
            _BuyPopup.Init(this);
        if (!Money.pIsReady)
            ZVDebug.LogError("MONEY SERVICE NOT INITIALIZED!!!");
        Money.AddNotificationObject(Owner);
        OnMoneyUpdated();
        _UIStoreMainMenu.CreateMenuItems(_StoreDataConfig);
        if (_EnterStoreName.Length == 0)
            _IntroVO.Play(Owner);
        else
            LoadSelectedStore();
        // Cleared only after LoadSelectedStore has read it. The page name is left alone, because
        // OnStoreLoaded still needs it and clears it itself.
        _EnterStoreName = "";
        OnStoreOpen?.Invoke(this);
    }

    protected override void OnDestroy()
    {
        // Undoes the registration made in Start, so the money service doesn't keep a destroyed
        // object on its list.
        Money.RemoveNotificationObject(Owner);
        base.OnDestroy();
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == _BackButton)
            SoundChannel.StopPool(Speech.Pool);
    }

    private void LoadStores(StoreInfo store)
    {
        pState = WidgetState.NOT_INTERACTIVE;
        mStoreInfo = store;
        // Needed before the data arrives: FillPage asks this menu which items it would accept, and
        // the answer depends on the store's _ShowPurchasedItem, before the menu's own
        // OnStoreLoaded has run.
        _UIStoreCategoryItemsMenu.pStoreInfo = store;
        // The callback keeps this copy. If load 5 starts while load 4 is running, the answer to 4
        // finds mLoads at 5 and is ignored.
        var load = ++mLoads;
        StoreBundledItemLoader.Load(
            store._IDs,
            (stores, _) =>
            {
                // The child may have opened another store or left.
                if (this != null && load == mLoads)
                    OnStoreLoaded(stores);
            },
            null,
            _TimeToForceStoreLoad
        );
    }

    private void OnStoreLoaded(List<StoreData>? stores)
    {
        // Input comes back on failure too; the dialog then carries ExitStore as its close message,
        // passed by name.
        pState = WidgetState.INTERACTIVE;
        if (stores == null || mStoreInfo == null)
        {
            ShowDialog(
                StoreText.GetTextByID("Store Unavailable"),
                StoreText.GetClipByID("Store Unavailable"),
                nameof(ExitStore)
            );
            return;
        }
        mStoreData = stores;
        // All pages are filled before one is chosen, because both the requested page and the
        // fallback are judged by _IsEnabled.
        foreach (var page in mStoreInfo._MenuData)
            page._IsEnabled = FillPage(page);
        var wanted = mStoreInfo.GetCategory(_EnterCategoryName);
        pSelectedCategory = wanted is { _IsEnabled: true } ? wanted : GetNextStoreMenuItemData();
        if (pSelectedCategory == null)
            ZVDebug.LogError("No Category button exists!!!!!");
        mStoreFilter = pSelectedCategory?._Filter;
        _EnterCategoryName = "";
        OnStoreLoadedEvent?.Invoke(mStoreInfo, mStoreFilter, pSelectedCategory?._Name ?? "");
        // Has to come before the default item is looked up, since that search runs over the cards
        // created here.
        _UIStoreCategoryItemsMenu.OnStoreLoaded(mStoreInfo, mStoreData, mStoreFilter, pSelectedCategory);
        _UIStorePreview.OnStoreSelected(mStoreInfo, pSelectedCategory);
        // An index beyond the cards, such as 3 with only two of them, gives null, and no item is
        // preselected.
        if (
            pSelectedCategory is { _PreviewDefaultItem: true }
            && _UIStoreCategoryItemsMenu.pChildWidgets.ElementAtOrDefault(pSelectedCategory._DefaultItemIndex)?.pData
                is StoreWidgetUserData first
        )
            OnItemSelected(first);
    }

    /// <summary>Collects the items of a page. Returns false if there are none.</summary>
    private bool FillPage(StoreMenuItemData page)
    {
        var isFilled = false;
        foreach (var store in mStoreData)
        {
            // The result is kept in the store's data under the filter, so a page is collected only
            // if that data doesn't have it yet.
            if (
                store.FindCategoryData(page._Filter) == null
                && StoreFilter.Filter(store._Items, page._Filter) is { } items
            )
                store.AddCategoryData(
                    page._Filter,
                    new StoreCategoryData { _CategoryName = page._Name, _Items = items }
                );
            // The kept list can hold items that may not be shown now, such as outdated ones, so
            // each load tests them again. The loop doesn't stop at the first match, because the
            // other stores' lists must be filled for the menu as well.
            isFilled |=
                store
                    .FindCategoryData(page._Filter)
                    ?._Items.Exists(item =>
                        page._Filter.CanFilter(item) && _UIStoreCategoryItemsMenu.CanAddInMenu(item)
                    ) == true;
        }
        return isFilled;
    }

    /// <summary>Explains why an item is locked, always as a text, even if the shopkeeper usually only speaks.</summary>
    private void ShowLock(ItemData item, int required)
    {
        // The item's own reward type wins over the store's rank type; 0 remains if neither is set.
        var type = item.RewardTypeID > 0 ? item.RewardTypeID : mStoreInfo?._RankTypeID ?? 0;
        var (text, clip) =
            item.Points > 0
                ? (StoreText.GetTextFromPointType(type), StoreText.GetClipFromPointType(type))
                : (mStoreInfo?._RankLockedText.GetLocalizedString() ?? "", mStoreInfo?._RankLockedClip);
        // Both number placeholders take the same value: with 5 required, "{{Points}}" and
        // "{{RANK}}" each become "5". ShowWindow is called directly, since ShowDialog can be
        // overridden.
        ShowWindow(
            text.Replace("{{Points}}", $"{required}")
                .Replace("{{RANK}}", $"{required}")
                .Replace("{{Item}}", item.ItemName),
            clip,
            "OnClose"
        );
    }

    private void ShowWindow(string text, SoundClip? clip, string closeMessage)
    {
        var dialog = GameUtilities.DisplayGenericDB("PfUIGenericDB", text, "", Owner, closeMessage, "", "", "", true);
        if (dialog != null)
            dialog.SetClip(clip);
    }
}
