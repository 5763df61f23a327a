namespace DEZidaz.Store;

using DEZidaz.Cutscene;

/// <summary>Preview of the selected item, by itself or worn, from which it can be bought.</summary>
public class UIStorePreview : UI
{
    // Resolution of the preview's texture: sharp even in a large window.
    private const float PixelsPerUnit = 1.5f;
    private const float SwaysPerSecond = .13f;

    /// <summary>Text color of the buy button when the child can't afford the item.</summary>
    private static readonly Color TooDearPrice = new(.43f, .45f, .59f);

    /// <summary>Rotates the preview while it is held.</summary>
    public UIButton? _BtnRotateLeft;

    /// <summary>Rotates the preview while it is held.</summary>
    public UIButton? _BtnRotateRight;
    public UIButton? _BtnPreviewMoveLeft;
    public UIButton? _BtnPreviewMoveRight;
    public UIButton _BtnBuy;
    public UIButton? _BtnQuantityPlus;
    public UIButton? _BtnQuantityMinus;

    /// <summary>Parent of the quantity buttons, visible if several units can be bought at once.</summary>
    public UIWidget? _Quantities;

    /// <summary>Visible for items that have a film.</summary>
    public UIButton? _BtnPreviewMovie;

    /// <summary>Player for the films of items.</summary>
    public CutsceneManager? _Cinema;
    public UIWidget? _TxtPageItemCount;
    public UIWidget? _2DViewer;
    public UIWidget? _ChosenIcon;
    public UIWidget? _PreviewLoading;
    public UIWidget? _Quantity;
    public UIWidget? _TotalPrice;

    /// <summary>Shows the texture into which the preview's camera renders.</summary>
    public UIWidget? _PreviewCamTexture;

    /// <summary>Rotates the preview when dragged.</summary>
    public UIWidget? _DragWidget;
    public Transform _3DMarker;

    /// <summary>True to scale every item to the size of <see cref="_ScreenDisplayArea"/>.</summary>
    public bool _AllowScaling;

    /// <summary>Size of an item in pixels of the camera's texture.</summary>
    public Vector2 _ScreenDisplayArea;

    /// <summary>Camera of the preview; null for the main camera.</summary>
    public Camera? _Camera;

    /// <summary>Degrees per second while a button is held, or for each unit that the finger moves in a tick.</summary>
    public float _RotationSpeed = 40;

    /// <summary>Maximum speed at which items sway, in degrees per second: enough to show their sides, but not their backs.</summary>
    public float _IdleTurn;
    public bool _ShowBuyPopup;

    protected StoreItemData? mSelectedItemData;
    protected StoreMenuItemData? mCurStoreMenuItemData;
    protected StorePreviewCategory mCurPreviewCategory;
    protected AvatarPreview? mAvatarPreview;
    protected CompanionPreview? mPetPreview;
    private StorePreview mStorePreview = null!;
    private CameraTexture? mPicture;
    private int mItemQuantity = 1;
    private double mShownAt;

    public event Action<int, bool>? OnBuyButtonClicked;
    public event Action? OnCloseButtonClicked;

    /// <summary>True if only one unit can be bought at a time.</summary>
    [NotInScene]
    public bool pIsSingle { get; set; }

    /// <summary>Returns whether the child can afford a number of units.</summary>
    internal Func<StoreItemData, int, bool>? pIsAffordable { get; set; }

    public SceneObject? pPreviewInstance =>
        mCurPreviewCategory switch
        {
            StorePreviewCategory.Avatar => mAvatarPreview.OrNull()?.pPreviewAvatar,
            StorePreviewCategory.RaisedPet => mPetPreview.OrNull()?.pPreviewPet?.Owner,
            _ => mStorePreview.pCur3DInstance,
        };

    /// <summary>Size of <see cref="_ScreenDisplayArea"/> in world units, at the distance of the marker.</summary>
    internal float pScaleLength
    {
        get
        {
            var camera = _Camera == null ? Camera.Main : _Camera;
            if (camera == null)
                return 1;
            var middle = camera.WorldToScreen(_3DMarker.Position);
            var half = Math.Max(_ScreenDisplayArea.X, _ScreenDisplayArea.Y) / 2;
            return Vector3.Distance(
                camera.ScreenToWorld(middle - new Vector3(0, half, 0)),
                camera.ScreenToWorld(middle + new Vector3(0, half, 0))
            );
        }
    }

    /// <summary>Returns how an item is shown: worn by the avatar, by a companion, or by itself.</summary>
    public virtual StorePreviewCategory GetPreviewCategory(ItemData item)
    {
        if (
            item.Category != null
            && Array.Exists(item.Category, category => AvatarData.GetPartType(category.CategoryId).Length > 0)
        )
            return StorePreviewCategory.Avatar;
        return mPetPreview != null && mPetPreview.IsMeant(item)
            ? StorePreviewCategory.RaisedPet
            : StorePreviewCategory.Normal3D;
    }

    /// <summary>Prepares a type of preview, or ends it.</summary>
    public virtual void ResetPreviewUI(bool isVisible, StorePreviewCategory category)
    {
        if (category == StorePreviewCategory.Avatar && mAvatarPreview != null)
            mAvatarPreview.Reset();
        else if (category == StorePreviewCategory.Normal3D && !isVisible)
            Show2DViewer(false);
        if (category != StorePreviewCategory.RaisedPet || mPetPreview == null)
            return;
        mPetPreview.Reset();
        if (isVisible)
            mPetPreview.LoadPet();
    }

    public virtual void PreviewSelectedItem(StoreWidgetUserData entry, StoreMenuItemData? category)
    {
        mSelectedItemData = entry as StoreItemData;
        mStorePreview.Reset();
        RefreshValues(true);
        Show2DViewer(false);
        if (mSelectedItemData?._ItemData is not { } item)
            return;
        pVisible = true;
        ShowStage(true);
        _BtnBuy.pState = WidgetState.DISABLED;
        if (_ChosenIcon != null && entry.pWidget != null)
        {
            _ChosenIcon.pTexture = entry.pWidget.pTexture;
            _ChosenIcon.pVisible = true;
        }
        if (_BtnPreviewMovie != null)
            _BtnPreviewMovie.pVisible = item.HasAttribute("Movie");
        // A loot box may contain any of its prizes, so the box itself comes first.
        mStorePreview.ShowPreview(
            item.ItemID,
            item.GetPrizesSorted() is { } prizes ? [item.ItemID, .. prizes] : item.GetBundledItems() ?? [item.ItemID]
        );
        EnablePreviewButtons();
    }

    /// <summary>Called when a page is ready to be shown.</summary>
    public virtual void PreviewItemReady(StorePreviewCategory category, StorePreviewPage page)
    {
        mCurPreviewCategory = category;
        mShownAt = Clock.Game;
        ResetPreviewUI(
            false,
            category == StorePreviewCategory.Avatar ? StorePreviewCategory.RaisedPet : StorePreviewCategory.Avatar
        );
        ResetPreviewUI(
            category != StorePreviewCategory.Normal3D,
            category == StorePreviewCategory.Normal3D ? StorePreviewCategory.RaisedPet : category
        );
        if (category == StorePreviewCategory.Avatar && mAvatarPreview != null)
            mAvatarPreview.ShowPreview(page);
        else if (category == StorePreviewCategory.RaisedPet && mPetPreview != null)
            mPetPreview.ShowPreview(page);
        // Before the button is enabled, since it then fades to this color.
        ShowIfAffordable();
        _BtnBuy.pState = WidgetState.INTERACTIVE;
        SetRotateButtonVisible(
            page.pCurrentItemData?.GetAttribute("2D", false) != true
                && mCurStoreMenuItemData is not { _BlockItemRotation: true }
        );
        RefreshValues(false);
        EnablePreviewButtons();
        if (_TxtPageItemCount == null)
            return;
        _TxtPageItemCount.pVisible = page.pCount > 1;
        _TxtPageItemCount.pText = $"{page.pCount}";
    }

    public virtual void OnStoreSelected(StoreInfo store, StoreMenuItemData? category) => OnCategorySelected(category);

    public virtual void OnCategorySelected(StoreMenuItemData? category)
    {
        mCurStoreMenuItemData = category;
        ClearPreview();
        SetRotateButtonVisible(category is not { _BlockItemRotation: true });
    }

    public virtual void ClearPreview()
    {
        mSelectedItemData = null;
        mStorePreview.Reset();
        ResetPreviewUI(false, StorePreviewCategory.Avatar);
        ResetPreviewUI(false, StorePreviewCategory.RaisedPet);
        _BtnBuy.pState = WidgetState.DISABLED;
        if (_ChosenIcon != null)
            _ChosenIcon.pVisible = false;
        if (_BtnPreviewMovie != null)
            _BtnPreviewMovie.pVisible = false;
        Show2DViewer(false);
        ShowStage(false);
        RefreshValues(true);
        EnablePreviewButtons();
    }

    /// <summary>Puts the bought items on the child's avatar or its companion, if they can be worn.</summary>
    public virtual void PurchaseSuccessful(List<CommonInventoryResponseItem> items)
    {
        if (mSelectedItemData == null || mAvatarPreview == null && mPetPreview == null)
            return;
        var bought = new PreviewItemDataList(mSelectedItemData._ItemData.ItemID);
        foreach (var id in mSelectedItemData._ItemData.GetBundledItems() ?? [mSelectedItemData._ItemData.ItemID])
            bought.AddItem(id);
        bought.LoadItemDataList(
            (_, _, _) =>
            {
                foreach (var item in bought.pList)
                    if (item.pItemData != null)
                        OnPurchaseItem(item.pItemData);
            }
        );
    }

    public void OnPurchaseItem(ItemData item)
    {
        var category = GetPreviewCategory(item);
        if (mAvatarPreview != null && category == StorePreviewCategory.Avatar)
            mAvatarPreview.OnPurchaseItem(item);
        else if (mPetPreview != null && category != StorePreviewCategory.Avatar)
            mPetPreview.OnPurchaseItem(item);
    }

    public virtual void OnPopUpSyncUIClosed(bool success, List<CommonInventoryResponseItem> items)
    {
        RefreshValues(true);
        ShowIfAffordable();
    }

    public void ExitStore() => ClearPreview();

    public void MovePreviewPageLeft() => MovePage(mStorePreview.GotoPrevPage);

    public void MovePreviewPageRight() => MovePage(mStorePreview.GotoNextPage);

    public void Show2DViewer(bool isShown)
    {
        if (_2DViewer != null)
            _2DViewer.pVisible = isShown;
    }

    public void SetRotateButtonVisible(bool isShown)
    {
        if (_BtnRotateLeft != null)
            _BtnRotateLeft.pVisible = isShown;
        if (_BtnRotateRight != null)
            _BtnRotateRight.pVisible = isShown;
        if (_DragWidget != null)
            _DragWidget.pState = isShown ? WidgetState.INTERACTIVE : WidgetState.NOT_INTERACTIVE;
    }

    public virtual void RotatePreview(float direction)
    {
        var shown = pPreviewInstance;
        if (shown == null)
            return;
        // Rotates about the marker, where the item's middle is: the origin of headwear is at the feet.
        var turn = Maths.Turn(0, _RotationSpeed * direction * Clock.Delta, 0);
        shown.Transform.LocalPosition = Vector3.Transform(shown.Transform.LocalPosition, turn);
        shown.Transform.LocalRotation *= turn;
    }

    /// <summary>Shows quantity and price; a new item starts with one unit.</summary>
    public virtual void RefreshValues(bool resetToDefault)
    {
        if (resetToDefault)
            mItemQuantity = 1;
        var item = mSelectedItemData?._ItemData;
        if (_Quantity != null)
            _Quantity.pText = item == null ? "" : $"{mItemQuantity}";
        if (_TotalPrice != null)
        {
            _TotalPrice.pText = item == null ? "" : $"{item.GetFinalCost() * mItemQuantity}";
            UIStoreCategoryItemsMenu.ShowCurrency(_TotalPrice, "Face/Icon", item);
        }
        // A loot box is opened as soon as it is bought.
        var isSingle = pIsSingle || item?.IsPrizeItem() == true;
        AllowQuantity(isSingle ? null : item, mItemQuantity, _BtnQuantityPlus, _BtnQuantityMinus);
        if (_Quantities != null)
            _Quantities.pVisible =
                mItemQuantity > 1 || _BtnQuantityPlus.OrNull() is { pState: WidgetState.INTERACTIVE };
    }

    /// <summary>Colors the buy button like the cards: gray if the item is too expensive. It can still be tapped.</summary>
    internal void ShowIfAffordable()
    {
        var isAffordable = mSelectedItemData is not { } item || pIsAffordable?.Invoke(item, mItemQuantity) != false;
        _BtnBuy.pSprite = Library.Load<Sprite>(isAffordable ? "button-pill-green" : "button-pill-disabled");
        _BtnBuy.pTextColor = isAffordable ? Color.White : TooDearPrice;
        _BtnBuy._PressEffects._SpriteEffect._UseEffect = isAffordable;
    }

    /// <summary>Limits the quantity to what fits into the inventory, but at least one. All items of a bundle have to fit.</summary>
    internal static void AllowQuantity(ItemData? item, int quantity, UIButton? plus, UIButton? minus)
    {
        var canAdd =
            item != null
            && Array.TrueForAll([item, .. item.pBundledItems ?? []], unit =>
                unit.InventoryMax < 1
                || (CommonInventoryData.pInstance?.GetQuantity(unit.ItemID) ?? 0) + quantity < unit.InventoryMax
            );
        if (plus != null)
            plus.pState = canAdd ? WidgetState.INTERACTIVE : WidgetState.DISABLED;
        if (minus != null)
            minus.pState = item != null && quantity > 1 ? WidgetState.INTERACTIVE : WidgetState.DISABLED;
    }

    protected override void OnInitialize()
    {
        base.OnInitialize();
        mStorePreview = new StorePreview(this, _PreviewLoading);
        mAvatarPreview = Get<AvatarPreview>();
        mPetPreview = Get<CompanionPreview>();
        if (mPetPreview != null)
            mPetPreview.pStorePreview = mStorePreview;
        if (_Camera == null || _PreviewCamTexture == null || _PreviewCamTexture._RawImageBackground == null)
            return;
        var size = _PreviewCamTexture._RawImageBackground.Rect.Size * PixelsPerUnit;
        _PreviewCamTexture.pTexture = _Camera.Target = mPicture = new CameraTexture((int)size.X, (int)size.Y);
    }

    protected override void OnDestroy()
    {
        Destroy(mPicture);
        base.OnDestroy();
    }

    protected override void Update()
    {
        base.Update();
        if (
            _IdleTurn == 0
            || mCurPreviewCategory != StorePreviewCategory.Normal3D
            || mCurStoreMenuItemData is { _BlockItemRotation: true }
        )
            return;
        RotatePreview(
            _IdleTurn / _RotationSpeed * (float)Math.Cos((Clock.Game - mShownAt) * SwaysPerSecond * Math.Tau)
        );
    }

    protected override void OnDrag(UIWidget widget, PointerEvent eventData)
    {
        base.OnDrag(widget, eventData);
        if (widget == _DragWidget)
            RotatePreview(-eventData.Delta.X);
    }

    protected override void OnPressRepeated(UIWidget widget)
    {
        base.OnPressRepeated(widget);
        if (widget == _BtnRotateLeft)
            RotatePreview(1);
        else if (widget == _BtnRotateRight)
            RotatePreview(-1);
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == _BtnBuy)
            OnBuyButtonClicked?.Invoke(mItemQuantity, _ShowBuyPopup);
        else if (widget == _BackButton)
            OnCloseButtonClicked?.Invoke();
        else if (widget == _BtnPreviewMovie && _Cinema != null)
            _Cinema.Play(mSelectedItemData?._ItemData.GetAttribute("Movie", "") ?? "", null);
        else if (widget == _BtnPreviewMoveLeft)
            MovePreviewPageLeft();
        else if (widget == _BtnPreviewMoveRight)
            MovePreviewPageRight();
        else if (widget == _BtnQuantityPlus)
            ChangeQuantity(1);
        else if (widget == _BtnQuantityMinus)
            ChangeQuantity(-1);
    }

    private void ShowStage(bool isShown)
    {
        _BtnBuy.pVisible = isShown;
        if (_PreviewCamTexture != null)
            _PreviewCamTexture.pVisible = isShown;
        if (mPicture != null)
            _Camera!.Enabled = isShown;
    }

    private void ChangeQuantity(int difference)
    {
        mItemQuantity = Math.Max(mItemQuantity + difference, 1);
        Speech.Say(Library.Load<SoundClip>($"number-{mItemQuantity}"));
        RefreshValues(false);
        ShowIfAffordable();
    }

    private void MovePage(Action move)
    {
        move();
        EnablePreviewButtons();
    }

    private void EnablePreviewButtons()
    {
        Show(_BtnPreviewMoveLeft, mStorePreview.pEnableLeftButton);
        Show(_BtnPreviewMoveRight, mStorePreview.pEnableRightButton);

        void Show(UIButton? button, bool isEnabled)
        {
            if (button == null)
                return;
            button.pVisible = mStorePreview.pShowPreviewButtons;
            button.pState = isEnabled ? WidgetState.INTERACTIVE : WidgetState.DISABLED;
        }
    }
}
