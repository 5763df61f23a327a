namespace ZVQMiniGames;

using DEZidaz;
using DEZidaz.Store;

/// <summary>The prize stand: a few things for the coins of a won game, and others the next time.</summary>
public class UITicketStore : UIStoreZVQ
{
    /// <summary>Opens when none is asked for.</summary>
    public string _Store = "";

    public override void OnItemSelected(StoreWidgetUserData entry)
    {
        base.OnItemSelected(entry);
        _UIStorePreview.pVisible = true;
        _UIStorePreview.SetExclusive();
    }

    /// <summary>The card makes room for the window that shows what is bought.</summary>
    public override void BuyCurrentItem(StoreItemData item, int count)
    {
        base.BuyCurrentItem(item, count);
        if (_SyncPopup.pVisible)
            _UIStorePreview.pVisible = false;
    }

    public override void OnPopUpSyncUIClosed(bool success, List<CommonInventoryResponseItem> items)
    {
        base.OnPopUpSyncUIClosed(success, items);
        ClosePreview();
    }

    public void ClosePreview()
    {
        pSelectedItem = null;
        _UIStorePreview.ClearPreview();
        _UIStorePreview.pVisible = false;
        _UIStorePreview.RemoveExclusive();
    }

    protected override void OnInitialize()
    {
        if (_EnterStoreName.Length == 0)
            _EnterStoreName = _Store;
        base.OnInitialize();
        _UIStorePreview.OnCloseButtonClicked += ClosePreview;
        OnStoreLoadedEvent += (_, _, _) => _UIStorePreview.pVisible = false;
    }
}
