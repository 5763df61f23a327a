namespace DEZidaz.Store;

/// <summary>Purchase that is being prepared.</summary>
public record PurchaseItemData(ItemData _ItemData, int _StoreID, int _Quantity)
{
    /// <summary>Total price, in coins or gems depending on the item.</summary>
    public int pTotalCost => _ItemData.GetFinalCost() * _Quantity;

    public bool HasEnoughCurrency(out StoreText.LocaleText? outText)
    {
        var isCoins = _ItemData.GetPurchaseType() == ItemPurchaseType.GameCurrency;
        var isEnough = (isCoins ? Money.pGameCurrency : Money.pCashCurrency) >= pTotalCost;
        outText = isEnough
            ? null
            : StoreText.GetLocaleTextByID(isCoins ? "Insufficient Game Currency" : "Insufficient Cash Currency");
        return isEnough;
    }
}
