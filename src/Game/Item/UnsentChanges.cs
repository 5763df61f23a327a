namespace DEZidaz.Item;

/// <summary>
/// Persistent queue of changes to coins and items that the server hasn't confirmed. If it can't be reached until the child logs out or the
/// game ends, they are sent with the next login, each for its own child.
/// </summary>
internal static class UnsentChanges
{
    private static readonly KeptCalls mCalls = new("Unsent changes");

    static UnsentChanges() => Stage.Resetting += () => pHasSent = false;

    /// <summary>True if the login has sent such changes, so that values loaded before may be out of date.</summary>
    public static bool pHasSent { get; private set; }

    public static void Keep(ServiceRequest call) => mCalls.Keep(call);

    public static void Forget(ServiceRequest call) => mCalls.Forget(call);

    public static void Send()
    {
        foreach (var call in mCalls.Read())
        {
            pHasSent = true;
            call._URL =
                (call._Type == AchievementService.APPLY_PAYOUT ? WebService.mAchievementURL : WebService.mContentURL)
                + call._Type;
            OwnershipCalls.Run(
                reply =>
                {
                    call._EventDelegate = reply;
                    ServiceCall<object>.Create(call, ServiceCallType.NORESULT).DoSet();
                    return true;
                },
                Reply<object>.Then(
                    (_, hasFailed) =>
                    {
                        if (!hasFailed || KeptCalls.IsOld(call))
                            Forget(call);
                    }
                )
            );
        }
    }
}
