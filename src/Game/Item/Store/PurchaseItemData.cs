namespace DEZidaz.Store;

/// <summary>A purchase that is being made.</summary>
public record PurchaseItemData(ItemData _ItemData, int _StoreID, int _Quantity)
{
    /// <summary>In coins or gems, as the item wants it.</summary>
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
