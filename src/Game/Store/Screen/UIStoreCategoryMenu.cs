namespace DEZidaz.Store;

/// <summary>List with a button for each page of the open store. That of the current page is disabled.</summary>
public class UIStoreCategoryMenu : UIMenu
{
    protected StoreInfo? mStoreInfo;
    protected string mSelectedCategory = "";

    public event Action<StoreMenuItemData>? OnCategoryChanged;

    public void CreateMenuItems(StoreInfo store, string selectedCategory)
    {
        if (store != mStoreInfo)
        {
            store._IntroVO.Play(Owner);
            ClearChildren();
            mStoreInfo = store;
        }
        mSelectedCategory = selectedCategory;
        foreach (var page in store._MenuData)
        {
            var known = FindWidget(page._Name, recursive: false);
            if (known != null && !page._IsEnabled)
                RemoveWidget(known, destroy: true);
            else if (known == null && page._IsEnabled)
                CreateWidget(page, selectedCategory);
            else if (known != null)
                known.pState = StateOf(page);
        }
    }

    public virtual void CreateWidget(StoreMenuItemData category, string selectedCategory)
    {
        var widget = AddWidget(category._Name);
        widget.pState = StateOf(category);
        widget.pText = category._DisplayText.GetLocalizedString();
        widget.pData = category;
        widget._TooltipInfo = category._TooltipInfo;
        if (widget is UIButton button)
            button.pIconSprite = category._Background;
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget.pData is not StoreMenuItemData category)
            return;
        SoundChannel.Play(category._RollOverVO, Speech.Pool, true);
        OnCategoryChanged?.Invoke(category);
    }

    protected override void OnVisibleChanged(bool newVisible)
    {
        base.OnVisibleChanged(newVisible);
        if (!newVisible)
        {
            mStoreInfo = null;
            mSelectedCategory = "";
        }
    }

    private WidgetState StateOf(StoreMenuItemData page) =>
        page._Name == mSelectedCategory ? WidgetState.DISABLED : WidgetState.INTERACTIVE;
}
