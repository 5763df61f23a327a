namespace DEZidaz;

/// <summary>How many completed levels the child claims with one tap.</summary>
public enum RedeemBehavior
{
    RedeemAllPending,
    RedeemSequentially,
}
