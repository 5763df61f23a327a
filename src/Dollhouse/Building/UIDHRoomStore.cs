namespace DEZidaz;

using System.Collections;

/// <summary>Screen of Bruno's shop for rooms: a room that the child already owns is added at once, any other is bought first.</summary>
public class UIDHRoomStore : UIStoreZVQ
{
    public string _DollhouseObjName = "House";

    /// <summary>Label of the buy button for rooms that the child already owns, in place of the price.</summary>
    public LocaleString _InventoryItemText = new("Yours");
    public Sprite? _InventoryItemIcon;
    public Sprite? _PriceIcon;

    protected DollhouseManager? mDollhouseManager;

    protected override void OnCreate()
    {
        base.OnCreate();
        mDollhouseManager = Stage.Find(_DollhouseObjName) is { } house ? house.Get<DollhouseManager>() : null;
    }

    protected override void Start()
    {
        base.Start();
        if (!AddRoomTutorialManager.pIsTutorialPlaying)
            StartRoutine(AskForRoom());
    }

    public override void OnItemSelected(StoreWidgetUserData entry)
    {
        base.OnItemSelected(entry);
        _UIStorePreview._BtnBuy.pIconSprite = _PriceIcon;
        if (CountOf(entry) <= 0)
            return;
        MarkAsOwned(_UIStorePreview._BtnBuy);
        // Replaces the announcement of the shop, which includes the price.
        if (entry is StoreItemData item)
            Speech.Say(Library.Load<SoundClip>(item._ItemData.Rollover?.DialogName ?? ""));
    }

    public override void BuyCurrentItem(StoreItemData item, int count)
    {
        if (CountOf(item) <= 0)
        {
            base.BuyCurrentItem(item, count);
            return;
        }
        PutUp(item._ItemData.ItemID);
    }

    public override void OnPopUpSyncUIClosed(bool success, List<CommonInventoryResponseItem> items)
    {
        base.OnPopUpSyncUIClosed(success, items);
        if (success && items.Count > 0)
            PutUp(items[0].ItemID);
    }

    /// <summary>Shows that a room is already owned: the button gets a house icon and a label in place of the coin and the price.</summary>
    public void MarkAsOwned(UIButton button)
    {
        button.pIconSprite = _InventoryItemIcon;
        button.pText = _InventoryItemText.GetLocalizedString();
    }

    // Coroutine: plays the intro once the voice-over of the button that opened the shop has ended.
    private IEnumerator AskForRoom()
    {
        while (Speech.pIsSpeaking)
            yield return null;
        if (pSelectedItem == null)
            _IntroVO.Play(Owner);
    }

    private static int CountOf(StoreWidgetUserData entry) =>
        entry.pWidget.OrNull()?.FindWidget("TxtItemCount").OrNull()?.pText.Parse(0) ?? 0;

    private void PutUp(int itemID)
    {
        if (mDollhouseManager != null)
        {
            mDollhouseManager.DollhouseInputs(true, true);
            mDollhouseManager.OnAddRoomSelected(itemID);
        }
        // The shop closes last, since listeners of that event expect the new room to be on its way.
        ExitStore();
    }
}
