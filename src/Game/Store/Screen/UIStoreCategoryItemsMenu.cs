namespace DEZidaz.Store;

/// <summary>List of the items on a page: special ones first, then the others.</summary>
public class UIStoreCategoryItemsMenu : UIMenu
{
    /// <summary>Card color of items that the child can't afford.</summary>
    private static readonly Color TooDear = new(.83f, .84f, .89f);

    /// <summary>Text color of their price.</summary>
    private static readonly Color TooDearPrice = new(.43f, .45f, .59f);

    public string _RankLockIconWidgetName = "Lock";
    public string _PurchasedLockIconWidgetName = "Purchased";

    /// <summary>Shows the next items of a list that doesn't scroll.</summary>
    public UIButton? _NextButton;

    /// <summary>Shows the previous items of a list that doesn't scroll.</summary>
    public UIButton? _PrevButton;

    /// <summary>True to show only as many items at a time as fit, instead of a scrolling list.</summary>
    public bool _SinglePageStore;

    /// <summary>"M", "F", or "U" for all.</summary>
    public string _GenderFilter = "U";
    public AnimatorInfo? m_AnimatorInfo;
    public Animator? m_Animator;

    /// <summary>Groups of items in their order; all other items follow.</summary>
    public List<ItemDataStoreFilterInfo> _StoreFilterOrder = [];

    protected StoreMenuItemData? mSelectedCategory;

    // All items of the page, with the stores that sell them.
    private readonly List<ItemDataStoreIDPair> mCachedItemData = [];
    private int mPresent;
    private int mCurrentPage = 1;
    private int mMaxPageCount = 1;

    // Widgets that came into view before their data was set.
    private readonly HashSet<UIWidget> mSeenEarly = [];

    public event Action<StoreWidgetUserData>? OnItemSelected;

    public StoreInfo? pStoreInfo { get; set; }

    private int pPageSize => Math.Max(GetNumItemsPerPage(), 1);

    public void OnStoreLoaded(
        StoreInfo store,
        List<StoreData> storeData,
        StoreFilter? storeFilter,
        StoreMenuItemData? category
    )
    {
        pStoreInfo = store;
        mSelectedCategory = category;
        mCurrentPage = 1;
        PopulateMenuItems(storeData, storeFilter, category);
    }

    /// <summary>Refills the page, but keeps its scroll position and the selected item.</summary>
    public void Refresh(List<StoreData> storeData, StoreFilter? storeFilter)
    {
        var place = pScrollRect == null ? default : pScrollRect.Place;
        var flip = Get<PageFlip>();
        var page = flip.OrNull()?.pCurrentPage ?? 1;
        var chosen = (pSelectedWidget.OrNull()?.pData as StoreItemData)?._ItemData.ItemID;
        PopulateMenuItems(storeData, storeFilter, mSelectedCategory);
        if (
            pChildWidgets.Find(widget => widget.pData is StoreItemData item && item._ItemData.ItemID == chosen) is
            { } card
        )
            pSelectedWidget = card;
        if (pScrollRect != null)
            pScrollRect.Place = place;
        if (flip != null)
            flip.GoTo(Math.Min(page, flip.pTotalPage));
    }

    public virtual bool ValidateItemData(ItemData item, bool isBundleItem)
    {
        if (
            item.IsOutdated()
            || pStoreInfo is not { _ShowPurchasedItem: true }
                && CommonInventoryData.pInstance?.IsMaxCountInInventory(item) == true
        )
            return false;
        var gender = item.GetAttribute("Gender", "U");
        return gender == _GenderFilter || gender == "U" || _GenderFilter == "U";
    }

    public bool CanAddInMenu(ItemData? item) =>
        item != null
        && !item.IsSubPart()
        && ValidateItemData(item, false)
        && (item.pBundledItems == null || item.pBundledItems.TrueForAll(part => ValidateItemData(part, true)));

    public virtual void PopulateMenuItems(
        List<StoreData> storeData,
        StoreFilter? storeFilter,
        StoreMenuItemData? category
    )
    {
        ClearChildren();
        mCachedItemData.Clear();
        if (storeFilter == null)
            return;
        InitStoreFilterList();
        foreach (var store in storeData)
        foreach (var item in store.FindCategoryData(storeFilter)?._Items ?? [])
            if (storeFilter.CanFilter(item) && CanAddInMenu(item))
                AddInStoreFilterList(item, store._ID);
        (
            _StoreFilterOrder.Find(list => list._Filter == storeFilter._SortType)
            ?? _StoreFilterOrder.Find(list => list._Filter == StoreFilter.SortType.None)!
        ).Sort(storeFilter._SortType);
        var found = _StoreFilterOrder.SelectMany(list => list._ItemDataStoreIDPair);
        mCachedItemData.AddRange(category is { _MaxItemsLimit: >= 0 } ? found.Take(category._MaxItemsLimit) : found);
        if (_SinglePageStore)
        {
            mMaxPageCount = Math.Max((mCachedItemData.Count + pPageSize - 1) / pPageSize, 1);
            mCurrentPage = Math.Min(mCurrentPage, mMaxPageCount);
            UpdateSinglePageStore();
            return;
        }
        foreach (var (item, store) in mCachedItemData)
            AddItemToStoreMenu(item, store);
    }

    /// <summary>Clears all groups, and makes sure that there is one for items that fit no other.</summary>
    public void InitStoreFilterList()
    {
        ClearStoreFilterList();
        if (!_StoreFilterOrder.Exists(list => list._Filter == StoreFilter.SortType.None))
            _StoreFilterOrder.Add(new ItemDataStoreFilterInfo());
    }

    public void ClearStoreFilterList() => _StoreFilterOrder.ForEach(list => list._ItemDataStoreIDPair.Clear());

    /// <summary>Adds an item to the first group that it fits. If several stores sell it, it is added only once.</summary>
    public void AddInStoreFilterList(ItemData item, int storeID)
    {
        if (!_StoreFilterOrder.Exists(list => list.Has(item)))
            _StoreFilterOrder
                .Find(list => list.Fits(item))
                ?._ItemDataStoreIDPair.Add(new ItemDataStoreIDPair(item, storeID));
    }

    public void UpdateSinglePageStore()
    {
        ClearChildren();
        foreach (var (item, store) in mCachedItemData.Skip((mCurrentPage - 1) * pPageSize).Take(pPageSize))
            AddItemToStoreMenu(item, store);
        if (_PrevButton != null)
            _PrevButton.pState = mCurrentPage > 1 ? WidgetState.INTERACTIVE : WidgetState.DISABLED;
        if (_NextButton != null)
            _NextButton.pState = mCurrentPage < mMaxPageCount ? WidgetState.INTERACTIVE : WidgetState.DISABLED;
    }

    /// <summary>Moves on by a number of pages, or back if negative.</summary>
    public void UpdateSinglePageStoreIndex(int pages)
    {
        mCurrentPage = Math.Clamp(mCurrentPage + pages, 1, mMaxPageCount);
        UpdateSinglePageStore();
    }

    public virtual void AddItemToStoreMenu(ItemData item, int storeID)
    {
        var entry = new StoreItemData(item, storeID)
        {
            PurchaseStoreType = mSelectedCategory?._StoreType ?? StoreMenuItemData.StoreType.GameStore,
        };
        var widget = CreateWidget(entry);
        if (widget == null)
            return;
        var required = 0;
        var isLocked =
            mSelectedCategory is not { _Filter._DisableRankCheck: true }
            && entry.IsRankLocked(out required, pStoreInfo?._RankTypeID ?? 0);
        Mark(widget, _RankLockIconWidgetName, isLocked, required > 0 ? $"{required}" : "");
        Mark(
            widget,
            _PurchasedLockIconWidgetName,
            pStoreInfo is { _ShowPurchasedItem: true }
                && CommonInventoryData.pInstance?.IsMaxCountInInventory(item) == true,
            ""
        );
    }

    /// <summary>Called when the child's balance has changed.</summary>
    /// <param name="present">Coins that the child will be given when it buys something.</param>
    public void OnMoneyUpdated(int present)
    {
        mPresent = present;
        foreach (var widget in pChildWidgets)
            if (widget.pData is StoreItemData entry)
                ShowIfAffordable(widget, entry);
    }

    /// <summary>Creates the card of an item. Its picture is loaded when it comes into view.</summary>
    public virtual UIWidget? CreateWidget(StoreItemData entry)
    {
        var widget = AddWidget(entry._ItemData.ItemName ?? "");
        widget.pData = entry;
        widget.pText = $"{entry._ItemData.GetFinalCost()}";
        ShowCurrency(widget, "Coin", entry._ItemData);
        ShowIfAffordable(widget, entry);
        entry.pWidget = widget;
        if (mSeenEarly.Remove(widget) || _SinglePageStore)
            LoadWidget(widget);
        return widget;
    }

    public override void ClearChildren()
    {
        foreach (var widget in pChildWidgets)
            if (widget != null && widget.pData is StoreWidgetUserData entry)
                entry.pWidget = null;
        base.ClearChildren();
    }

    protected override void LoadWidget(UIWidget widget)
    {
        base.LoadWidget(widget);
        if (widget.pData is not StoreItemData entry)
            mSeenEarly.Add(widget);
        else if (entry.IsNotLoaded())
            entry.LoadResource();
    }

    protected override void OnInitialize()
    {
        base.OnInitialize();
        if (!_SinglePageStore)
            return;
        if (_NextButton != null)
            _NextButton.pEventTarget = pEventReceiver;
        if (_PrevButton != null)
            _PrevButton.pEventTarget = pEventReceiver;
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == _NextButton)
            UpdateSinglePageStoreIndex(1);
        else if (widget == _PrevButton)
            UpdateSinglePageStoreIndex(-1);
        if (widget.pData is StoreWidgetUserData entry)
            OnItemSelected?.Invoke(entry);
    }

    protected override void OnHover(UIWidget widget, bool isHovering, PointerEvent eventData)
    {
        base.OnHover(widget, isHovering, eventData);
        if (CommonInventoryData.pShowItemID && widget.pData is StoreItemData entry)
            Mark(widget, "TxtItemID", isHovering, $"{entry._ItemData.ItemID}");
    }

    protected override void OnVisibleChanged(bool newVisible)
    {
        base.OnVisibleChanged(newVisible);
        if (newVisible && m_Animator != null)
            m_Animator.Apply(m_AnimatorInfo);
    }

    /// <summary>Sets the icon beside a price to a coin or a gem, which also stays after a press.</summary>
    internal static void ShowCurrency(UIWidget price, string sign, ItemData? item)
    {
        if (price.Owner.FindChild(sign)?.Get<Image>() is not { } picture)
            return;
        picture.Sprite = Library.Load<Sprite>(
            item?.GetPurchaseType() == ItemPurchaseType.CashCurrency ? "icon-gem" : "icon-coin"
        );
        if (price.FindGraphicState(picture) is { } state)
            state.pOriginalSprite = picture.Sprite;
    }

    public virtual bool IsAffordable(StoreItemData entry, int quantity) =>
        new PurchaseItemData(entry._ItemData, entry._StoreID, quantity).HasEnoughCurrency(out _)
        || entry._ItemData.GetPurchaseType() == ItemPurchaseType.GameCurrency
            && entry._ItemData.GetFinalCost() * quantity <= Money.pGameCurrency + mPresent;

    /// <summary>Colors a card gray if the item is too expensive, but not if the child already owns as many as it can.</summary>
    private void ShowIfAffordable(UIWidget widget, StoreItemData entry)
    {
        var isAffordable =
            CommonInventoryData.pInstance?.IsMaxCountInInventory(entry._ItemData) == true || IsAffordable(entry, 1);
        widget.pColor = isAffordable ? _Template!.pColor : TooDear;
        widget.pTextColor = isAffordable ? _Template!.pTextColor : TooDearPrice;
    }

    private static void Mark(UIWidget widget, string name, bool isShown, string text)
    {
        if (widget.FindWidget(name) is not { } mark || mark == null)
            return;
        mark.pVisible = isShown;
        if (text.Length > 0)
            mark.pText = text;
    }
}
