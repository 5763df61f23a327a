namespace ZVQMiniGames;

using DEZidaz;
using DEZidaz.Store;

/// <summary>Manager of the prize stand, where the child spends the coins of a mini-game. Each visit offers a few other items.</summary>
public class UITicketStore : UIStoreZVQ
{
    /// <summary>Store that opens if none is requested.</summary>
    public string _Store = "";

    public override void OnItemSelected(StoreWidgetUserData entry)
    {
        base.OnItemSelected(entry);
        _UIStorePreview.pVisible = true;
        _UIStorePreview.SetExclusive();
    }

    /// <summary>Hides the preview while the dialog shows what is being bought.</summary>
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
