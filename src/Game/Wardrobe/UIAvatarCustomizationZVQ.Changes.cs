namespace DEZidaz.Avatar;

using System.Collections;

/// <summary>Undo, and the visit to the shop, from which the child returns with its look as it was and with the bought clothes on.</summary>
public partial class UIAvatarCustomizationZVQ
{
    public UIButton? _UndoButton;

    private readonly LookHistory mHistory = new();
    private int mColoredAt = int.MinValue / 2;
    private AvatarData? mLookBeforeStore;
    private HashSet<int> mOwnedBeforeStore = [];

    /// <summary>Discards the look without loading a scene, since the navigation bar itself leads elsewhere.</summary>
    public void OnNavigationClose()
    {
        mLookBeforeStore = mModified ? CurrentLook() : null;
        mOwnedBeforeStore = OwnedThings().Select(item => item.ItemID).ToHashSet();
        _LevelToLoadOnClose = "";
        OnClose();
    }

    /// <summary>Opens the clothes shop over the wardrobe.</summary>
    public void OpenStore()
    {
        // In case the game ends in the shop.
        if (mLookBeforeStore is { } look)
            UnsentLook.Keep(OwnLook.Child, look);
        StoreLoader.Load("", "Clothes", "", UILoadOptions.CURRENT_SCENE);
    }

    public void OnStoreClose()
    {
        // If the shop was opened from the reward, the child is already dressed.
        if (_LevelToLoadOnClose.Length > 0)
            return;
        _LevelToLoadOnClose = mCachedLevelToLoadOnClose;
        StartRoutine(PrepareAgain());
    }

    public void Undo()
    {
        if (mHistory.Take() is { } look)
            Wear(look);
        ShowUndo();
    }

    protected override void OnCategorySelected(PartCategory category)
    {
        mChanges++;
        base.OnCategorySelected(category);
        ShowColors(category._ShowColorPicker);
    }

    protected override void OnItemSelected(AvatarItemData item)
    {
        // A second tap changes nothing, so it's no step for undo.
        if (item.mItem is not { } chosen || !UIAvatarItemsMenu.IsWorn(chosen))
            Remember();
        base.OnItemSelected(item);
    }

    // A stroke across the palette is a single step for undo.
    protected override void OnColorSelected(Color color)
    {
        if (pSelectedColorTab != null && pSelectedColorTab.pColor == color)
            return;
        if (Clock.Tick - mColoredAt > TicksOfOneStroke)
            Remember();
        mColoredAt = Clock.Tick;
        base.OnColorSelected(color);
    }

    private void ShowColors(bool isVisible)
    {
        _ColorPickerUI.pVisible = isVisible;
        if (_ColorPickerBackground != null)
            _ColorPickerBackground.pVisible = isVisible;
    }

    /// <summary>Restores the screen if the shop couldn't be loaded.</summary>
    private void OnStoreLoaded(ResourceLoadEvent loadEvent, UIStore? store)
    {
        if (store == null)
            OnStoreClose();
    }

    private IEnumerator PrepareAgain()
    {
        yield return Wait.EndOfFrame;
        LoadPreview();
        _UIAvatarDisplay.PositionAvatar();
        CacheAvatarPartData();
        if (mLookBeforeStore is { } look)
            Wear(look);
        mLookBeforeStore = null;
        foreach (var item in OwnedThings().Where(item => !mOwnedBeforeStore.Contains(item.ItemID)).ToArray())
            PutOn(item);
    }

    private void PutOn(ItemData item)
    {
        var type = AvatarData.GetItemPartType(item);
        if (GetPartCategory(type) is not { } category)
            return;
        Select(category);
        OnItemSelected(new AvatarItemData(_ItemsMenu, item, 1, -1));
        // The look from before the shop may have a hat.
        AvatarPreview.TakeOffHat(AvatarData.pInstanceInfo, type);
        if (CurrentLook() is { } look)
            Wear(look);
    }

    private IEnumerable<ItemData> OwnedThings() =>
        from tab in _PartTabs
        from held in CommonInventoryData.pInstance?.GetItems(AvatarData.GetCategoryID(tab._PrtTypeName)) ?? []
        where held.Item != null
        select held.Item;

    private void Remember()
    {
        mChanges++;
        if (CurrentLook() is { } look)
            mHistory.Add(look);
        ShowUndo();
    }

    private void ShowUndo()
    {
        if (_UndoButton != null)
            _UndoButton.pState = mHistory.pIsEmpty ? WidgetState.DISABLED : WidgetState.INTERACTIVE;
    }

    private void Wear(AvatarData look)
    {
        if (AvatarData.pInstanceInfo.mInstance is not { } own)
            return;
        own.Part = look.Part;
        AvatarData.pInstanceInfo.UpdateAvatar();
        AvatarData.pInstanceInfo.RemovePart();
        pCustomAvatar?.FromAvatarData(own, true);
        _ItemsMenu.MarkWorn();
        _ItemsMenu.FollowColors();
        SetupColorPickerTabsColor();
        MarkModified();
    }
}
