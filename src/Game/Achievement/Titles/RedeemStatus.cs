namespace DEZidaz;

/// <summary>Whether the reward of a level, or of an achievement, can be claimed.</summary>
public enum RedeemStatus
{
    NotAvailable,
    Available,
    Redeemed,
}
