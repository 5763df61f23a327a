namespace DEZidaz;

public enum RedeemStatus
{
    NotAvailable,
    Available,
    Redeemed,
}
