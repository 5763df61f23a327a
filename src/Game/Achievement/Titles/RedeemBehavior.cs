namespace DEZidaz;

/// <summary>How many completed levels the child fetches with one tap.</summary>
public enum RedeemBehavior
{
    RedeemAllPending,
    RedeemSequentially,
}
