/*
 * Shows the item chosen in the store and collects what is needed to buy it. PreviewSelectedItem
 * starts the loading in StorePreview, which calls PreviewItemReady for each page shown; from there
 * clothes go to AvatarPreview, while other models are placed by StorePreview itself. The panel
 * buys nothing: it raises OnBuyButtonClicked with the quantity and learns of the result through
 * PurchaseSuccessful. mSelectedItemData and mItemQuantity decide the texts and quantity buttons,
 * which RefreshValues brings up to date.
 */
namespace DEZidaz.Store;

/// <summary>A look at the chosen item, by itself or worn; from here it is bought.</summary>
public class UIStorePreview : UI
{
    public UIButton? _BtnPreviewMoveLeft, _BtnPreviewMoveRight;
    public UIButton _BtnBuy;
    public UIButton? _BtnQuantityPlus, _BtnQuantityMinus;
    public UIWidget? _TxtPageItemCount, _PreviewLoading, _Quantity, _TotalPrice;

    /// <summary>The ground on which the chosen item stands.</summary>
    public UIWidget? _PreviewCamTexture;

    /// <summary>Turns the view when dragged.</summary>
    public UIWidget? _DragWidget;
    public Transform _3DMarker;

    /// <summary>Degrees for each unit that the finger moves.</summary>
    public float _RotationSpeed = .6f;

    /// <summary>Degrees a second while nobody touches it.</summary>
    public float _IdleTurn = 30;
    public bool _ShowBuyPopup;

    /// <summary>
    /// Null while nothing is chosen, or if the chosen entry is not a StoreItemData.
    /// </summary>
    protected StoreItemData? mSelectedItemData;
    protected StoreMenuItemData? mCurStoreMenuItemData;
    protected StorePreviewCategory mCurPreviewCategory;
    protected AvatarPreview? mAvatarPreview;
    /// <summary>
    /// Created in OnInitialize, which must run before anything is previewed or cleared.
    /// </summary>
    private StorePreview mStorePreview = null!;
    private int mItemQuantity = 1;

    /// <summary>
    /// Passes the quantity and the value of _ShowBuyPopup.
    /// </summary>
    public event Action<int, bool>? OnBuyButtonClicked;
    public event Action? OnCloseButtonClicked;

    /// <summary>
    /// The figure for clothes, the placed model for the rest; null if there is none. RotatePreview
    /// turns whatever this returns.
    /// </summary>
    public SceneObject? pPreviewInstance => mCurPreviewCategory == StorePreviewCategory.Avatar ? mAvatarPreview.OrNull()?.pPreviewAvatar : mStorePreview.pCur3DInstance;

    /// <summary>What dresses a part of the avatar is worn.</summary>
    public static StorePreviewCategory GetPreviewCategory(ItemData item) =>
        item.Category != null && Array.Exists(item.Category, category => AvatarData.GetPartType(category.CategoryId).Length > 0) ? StorePreviewCategory.Avatar : StorePreviewCategory.Normal3D;

    public virtual void PreviewSelectedItem(StoreWidgetUserData entry, StoreMenuItemData? category)
    {
        mSelectedItemData = entry as StoreItemData;
        // Runs before the null check, so texts and quantity are reset even if the entry holds no
        // item.
        RefreshValues(true);
        if (mSelectedItemData?._ItemData is not { } item) return;
        // Must come before ShowPreview, which can reach PreviewItemReady before it returns if
        // everything is at hand; the sign would then be switched on after the page is there.
        if (_PreviewLoading != null) _PreviewLoading.pVisible = true;
        ShowStage(true);
        // The prizes of a box come first, then the contents of a bundle, then the item alone. Only
        // null leads on to the next choice.
        mStorePreview.ShowPreview(item.GetPrizesSorted() ?? item.GetBundledItems() ?? [item.ItemID]);
        pVisible = true;
    }

    /// <summary>A page can be seen.</summary>
    public virtual void PreviewItemReady(StorePreviewCategory category, StorePreviewPage page)
    {
        if (_PreviewLoading != null) _PreviewLoading.pVisible = false;
        mCurPreviewCategory = category;
        if (mAvatarPreview != null)
        {
            if (category == StorePreviewCategory.Avatar) mAvatarPreview.ShowPreview(page);
            else mAvatarPreview.Reset();
        }
        _BtnBuy.pState = WidgetState.INTERACTIVE;
        // Keeps the quantity, since turning a page doesn't change what is bought.
        RefreshValues(false);
        EnablePreviewButtons();
        if (_TxtPageItemCount == null) return;
        // The number appears only if the same item is there more than once: three of one item in a
        // bundle show "3".
        _TxtPageItemCount.pVisible = page.pCount > 1;
        _TxtPageItemCount.pText = $"{page.pCount}";
    }

    /// <summary>
    /// The store itself is not used here; a change of store counts as a change of category.
    /// </summary>
    public virtual void OnStoreSelected(StoreInfo store, StoreMenuItemData? category) => OnCategorySelected(category);

    public virtual void OnCategorySelected(StoreMenuItemData? category)
    {
        mCurStoreMenuItemData = category;
        ClearPreview();
    }

    public virtual void ClearPreview()
    {
        // Cleared before RefreshValues, which then empties the texts and disables both quantity
        // buttons.
        mSelectedItemData = null;
        // Also cancels a preview still loading, so its pages can't appear after the clearing.
        mStorePreview.Reset();
        if (mAvatarPreview != null) mAvatarPreview.Reset();
        _BtnBuy.pState = WidgetState.DISABLED;
        ShowStage(false);
        RefreshValues(true);
        EnablePreviewButtons();
    }

    /// <summary>What is worn while it is tried on stays on once it is bought.</summary>
    public virtual void PurchaseSuccessful(List<CommonInventoryResponseItem> items)
    {
        if (mSelectedItemData == null || mAvatarPreview == null) return;
        // For a bundle, each item in it is passed on; OnPurchaseItem skips those that are not
        // worn. The selection must still be the bought item, as the ids come from it and not from
        // the list.
        foreach (var id in mSelectedItemData._ItemData.GetBundledItems() ?? [mSelectedItemData._ItemData.ItemID]) mAvatarPreview.OnPurchaseItem(id);
    }

    /// <summary>
    /// Keeps the quantity while an item is chosen, but checks the buttons again, because the number
    /// held may have changed.
    /// </summary>
    public virtual void OnPopUpSyncUIClosed(bool success, List<CommonInventoryResponseItem> items) => RefreshValues(mSelectedItemData == null);

    public void ExitStore()
    {
        ClearPreview();
        if (mAvatarPreview != null) mAvatarPreview.Reset();
    }

    public virtual void RotatePreview(float degrees)
    {
        var shown = pPreviewInstance;
        // Without a category turning is allowed; only one with _BlockItemRotation stops it. The
        // angle is added to the present rotation, about the Y axis.
        if (shown != null && mCurStoreMenuItemData is not { _BlockItemRotation: true }) shown.Transform.LocalRotation *= Quaternion.CreateFromAxisAngle(Vector3.UnitY, degrees * Maths.DegreesToRadians);
    }

    /// <summary>Writes quantity and price; back to one with a new item.</summary>
    public virtual void RefreshValues(bool resetToDefault)
    {
        if (resetToDefault) mItemQuantity = 1;
        var item = mSelectedItemData?._ItemData;
        if (_Quantity != null) _Quantity.pText = item == null ? "" : $"{mItemQuantity}";
        // Final cost times quantity: 3 at a cost of 50 show 150.
        if (_TotalPrice != null) _TotalPrice.pText = item == null ? "" : $"{item.GetFinalCost() * mItemQuantity}";
        AllowQuantity(item, mItemQuantity, _BtnQuantityPlus, _BtnQuantityMinus);
    }

    /// <summary>No more than can be held, no fewer than one.</summary>
    internal static void AllowQuantity(ItemData? item, int quantity, UIButton? plus, UIButton? minus)
    {
        // A maximum below 1 means no limit, and a missing inventory counts as none held. With a
        // maximum of 10 and 7 held, quantity 2 gives 9 < 10 and plus works; quantity 3 gives 10
        // and plus is off.
        var canAdd = item != null && (item.InventoryMax < 1 || (CommonInventoryData.pInstance?.GetQuantity(item.ItemID) ?? 0) + quantity < item.InventoryMax);
        if (plus != null) plus.pState = canAdd ? WidgetState.INTERACTIVE : WidgetState.DISABLED;
        if (minus != null) minus.pState = item != null && quantity > 1 ? WidgetState.INTERACTIVE : WidgetState.DISABLED;
    }

    protected override void OnInitialize()
    {
        base.OnInitialize();
        mStorePreview = new StorePreview(this);
        // May find none, so each use checks for null, and the panel then works without trying on.
        mAvatarPreview = Get<AvatarPreview>();
    }

    protected override void Update()
    {
        base.Update();
        // Scaled by the frame time, so the speed doesn't depend on the frame rate: 30 degrees a
        // second and a frame of 0.02 seconds give 0.6 degrees.
        RotatePreview(_IdleTurn * Clock.Delta);
    }

    protected override void OnDrag(UIWidget widget, PointerEvent eventData)
    {
        base.OnDrag(widget, eventData);
        // The sign is reversed: a move of 10 along X at a speed of 0.6 turns by -6 degrees.
        if (widget == _DragWidget) RotatePreview(-eventData.Delta.X * _RotationSpeed);
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == _BtnBuy) OnBuyButtonClicked?.Invoke(mItemQuantity, _ShowBuyPopup);
        else if (widget == _BackButton) OnCloseButtonClicked?.Invoke();
        else if (widget == _BtnPreviewMoveLeft) mStorePreview.GotoPrevPage();
        else if (widget == _BtnPreviewMoveRight) mStorePreview.GotoNextPage();
        else if (widget == _BtnQuantityPlus) ChangeQuantity(1);
        else if (widget == _BtnQuantityMinus) ChangeQuantity(-1);
    }

    private void ShowStage(bool isShown)
    {
        _BtnBuy.pVisible = isShown;
        if (_PreviewCamTexture != null) _PreviewCamTexture.pVisible = isShown;
    }

    private void ChangeQuantity(int difference)
    {
        // Holds the lower limit, as 1 - 1 gives 0 and becomes 1. The upper limit is kept by
        // disabling the plus button in AllowQuantity.
        mItemQuantity = Math.Max(mItemQuantity + difference, 1);
        RefreshValues(false);
    }

    /// <summary>
    /// Reads the index and page count of mStorePreview, so it has to run after they change.
    /// </summary>
    private void EnablePreviewButtons()
    {
        Show(_BtnPreviewMoveLeft, mStorePreview.pEnableLeftButton);
        Show(_BtnPreviewMoveRight, mStorePreview.pEnableRightButton);

        void Show(UIButton? button, bool isEnabled)
        {
            if (button == null) return;
            // With one page or none both buttons are hidden. With three pages both are visible,
            // and the one at the end reached is disabled.
            button.pVisible = mStorePreview.pShowPreviewButtons;
            button.pState = isEnabled ? WidgetState.INTERACTIVE : WidgetState.DISABLED;
        }
    }
}
