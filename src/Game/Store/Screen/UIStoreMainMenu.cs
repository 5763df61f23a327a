namespace DEZidaz.Store;

/// <summary>List with a button for each store.</summary>
public class UIStoreMainMenu : UIMenu
{
    public event Action<StoreInfo>? OnStoreSelected;

    public void CreateMenuItems(StoreDataConfig config)
    {
        foreach (var store in config._StoreData)
            if (store._Show)
                CreateWidget(store);
    }

    public virtual void CreateWidget(StoreInfo store)
    {
        var widget = AddWidget(store._Name);
        widget.pText = store._DisplayText.GetLocalizedString();
        widget.pData = store;
        widget._TooltipInfo = store._TooltipInfo;
        if (widget is UIButton button)
            button.pIconSprite = store._Icon;
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget.pData is not StoreInfo store)
            return;
        SoundChannel.Play(store._RollOverVO, Speech.Pool, true);
        OnStoreSelected?.Invoke(store);
    }
}
