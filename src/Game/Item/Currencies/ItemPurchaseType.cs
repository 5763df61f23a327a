namespace DEZidaz.Currency;

/// <summary>What a purchase is paid with.</summary>
public static class ItemPurchaseType
{
    public const int GameCurrency = 1;
    public const int CashCurrency = 2;
}
