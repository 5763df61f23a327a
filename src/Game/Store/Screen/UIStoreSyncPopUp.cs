namespace DEZidaz.Store;

/// <summary>Dialog that makes a purchase and shows its result.</summary>
public class UIStoreSyncPopUp : UIPopup
{
    public PurchaseConfirmationData[] _PurchaseConfirmationData = [];
    public UIWidget? _Progress;
    public UIButton? _BtnContinue;
    public UIWidget? _TxtSyncStatus;

    /// <summary>Picture of the bought item.</summary>
    public UIWidget? _Item;
    public Particles? _Particles;

    private readonly List<CommonInventoryResponseItem> mLastReceivedItems = [];
    private ItemData? mPurchasedItemData;
    private bool mIsPurchaseSuccess;

    /// <summary>Raised when the child closes the dialog.</summary>
    public event Action<bool, List<CommonInventoryResponseItem>>? OnPopUpSyncUIClosed;

    /// <summary>Raised when the server has confirmed the purchase.</summary>
    public event Action<List<CommonInventoryResponseItem>>? OnPurchaseDone;

    public virtual void PurchaseItem(PurchaseItemData purchase)
    {
        var item = mPurchasedItemData = purchase._ItemData;
        mIsPurchaseSuccess = false;
        mLastReceivedItems.Clear();
        pVisible = true;
        ShowState(isBusy: true, StoreText.GetTextByID("Purchase Initial Status"));
        ShowPicture(item);
        if (item.HasAttribute("Parent") && ParentData.pInstance?.pInventory is { } family)
        {
            family.AddPurchaseItem(item.ItemID, purchase._Quantity);
            family.DoPurchase(item.GetPurchaseType(), purchase._StoreID, OnPurchaseComplete);
        }
        else if (CommonInventoryData.pInstance is { } own)
        {
            own.AddPurchaseItem(item.ItemID, purchase._Quantity);
            own.DoPurchase(item.GetPurchaseType(), purchase._StoreID, OnPurchaseComplete);
        }
        else
        {
            OnPurchaseComplete(null);
        }
    }

    /// <summary>Opens a loot box that the child already owns.</summary>
    public void OpenBox(ItemData item)
    {
        if (CommonInventoryData.pInstance is not { } things || things.FindItem(item.ItemID) is not { } box)
            return;
        mPurchasedItemData = item;
        mLastReceivedItems.Clear();
        pVisible = true;
        ShowState(isBusy: true, "");
        ShowPicture(item);
        things.RedeemItem(box, 1, reply =>
        {
            if (this == null)
                return;
            if (reply?.PrizeItems is [_, ..])
                OnBoxOpened(reply);
            else
                CloseSyncUI(false);
        });
    }

    public void OnPurchaseComplete(CommonInventoryResponse? reply)
    {
        // The child may have left the store.
        if (this == null)
            return;
        if (reply is not { Success: true })
        {
            EndPurchase(false, "");
            return;
        }
        if (
            mPurchasedItemData!.IsPrizeItem()
            && CommonInventoryData.pInstance is { } things
            && things.FindItem(mPurchasedItemData.ItemID) is { } box
        )
            things.RedeemItem(box, 1, OnBoxOpened);
        else
            Finish(reply);
    }

    public virtual void EndPurchase(bool success, string confirmationText)
    {
        mIsPurchaseSuccess = success;
        ShowState(
            isBusy: false,
            confirmationText.Length > 0
                ? confirmationText
                : StoreText.GetTextByID(success ? "Purchase Success" : "Purchase Failed")
        );
        if (success && _Particles != null)
            _Particles.Play();
        if (!success)
            SoundChannel.Play(StoreText.GetClipByID("Purchase Failed"), Speech.Pool, true);
    }

    public virtual void CloseSyncUI(bool success)
    {
        pVisible = false;
        OnPopUpSyncUIClosed?.Invoke(success, mLastReceivedItems);
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == _BtnContinue)
            CloseSyncUI(mIsPurchaseSuccess);
    }

    // If the box can't be opened now, the child keeps it until it comes back to its shelf.
    private void OnBoxOpened(CommonInventoryResponse? reply)
    {
        if (this == null)
            return;
        if (reply?.PrizeItems is [var prize, ..])
            ItemData.Load(prize.PrizeItemID, (_, item, _) => ShowPicture(item), null);
        Finish(reply);
    }

    private void Finish(CommonInventoryResponse? reply)
    {
        mLastReceivedItems.AddRange(reply?.CommonInventoryIDs ?? []);
        OnPurchaseDone?.Invoke(mLastReceivedItems);
        EndPurchase(
            true,
            Array
                .FindLast(_PurchaseConfirmationData, text => text.Fits(mPurchasedItemData!))
                ?._Text.GetLocalizedString()
                ?? ""
        );
    }

    private void ShowPicture(ItemData? item)
    {
        if (this != null && _Item != null)
            new BundleItemData(item?.IconName ?? "", "") { pWidget = _Item }.LoadResource();
    }

    private void ShowState(bool isBusy, string text)
    {
        if (_Progress != null)
            _Progress.pVisible = isBusy;
        if (_BtnContinue != null)
            _BtnContinue.pVisible = !isBusy;
        if (_TxtSyncStatus != null)
            _TxtSyncStatus.pText = text;
    }
}
