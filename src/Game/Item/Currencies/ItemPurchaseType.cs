namespace DEZidaz.Currency;

/// <summary>Currencies with which an item can be bought: coins and gems.</summary>
public static class ItemPurchaseType
{
    public const int GameCurrency = 1;
    public const int CashCurrency = 2;
}
