/*
 * Lets the child choose a quantity of one item and passes the order to the store. UIStore calls
 * Init once, then SetItemData before it shows the dialog. Plus and minus go through SetItemData
 * too, so the quantity, the total and the buttons are refreshed together.
 */
namespace DEZidaz.Store;

/// <summary>Dialog that asks how many units to buy.</summary>
public class UIStoreBuyPopUp : UIPopup
{
    public UIWidget? _ItemName;
    public UIWidget? _Price;
    public UIWidget? _Quantity;
    public UIWidget? _TotalPrice;
    public UIButton? _QuantityPlus;
    public UIButton? _QuantityMinus;
    public UIButton? _BtnBuy;

    private UIStore? mStoreUI;
    private StoreItemData? mItemData;
    private int mItemQuantity = 1;

    public void Init(UIStore store) => mStoreUI = store;

    public void SetItemData(StoreItemData item, int quantity)
    {
        mItemData = item;
        mItemQuantity = quantity;
        RefreshValues();
    }

    public void RefreshValues()
    {
        if (mItemData == null)
            return;
        // A price of 40 and a quantity of 3 give a total of 120.
        var price = mItemData._ItemData.GetFinalCost();
        Write(_ItemName, mItemData._ItemData.ItemName ?? "");
        Write(_Price, $"{price}");
        Write(_Quantity, $"{mItemQuantity}");
        Write(_TotalPrice, $"{price * mItemQuantity}");
        UIStorePreview.AllowQuantity(mItemData._ItemData, mItemQuantity, _QuantityPlus, _QuantityMinus);
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (mItemData == null)
            return;
        // Minus stops at 1, so pressing it at 1 changes nothing.
        if (widget == _QuantityPlus)
            SetItemData(mItemData, mItemQuantity + 1);
        else if (widget == _QuantityMinus)
            SetItemData(mItemData, Math.Max(mItemQuantity - 1, 1));
        if (widget != _BtnBuy)
            return;
        if (mStoreUI != null)
            mStoreUI.BuyCurrentItem(mItemData, mItemQuantity);
        // Closes even if the store refuses the order, for instance for lack of money; the store
        // shows its own dialog then.
        pVisible = false;
    }

    private static void Write(UIWidget? widget, string text)
    {
        if (widget != null)
            widget.pText = text;
    }
}
