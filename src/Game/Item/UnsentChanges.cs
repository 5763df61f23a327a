namespace DEZidaz.Item;

/// <summary>
/// Changes of what somebody owns that the server hasn't confirmed. If the server stays away until the child leaves, or the game ends
/// meanwhile, they go out again with the next login, each for its own child.
/// </summary>
internal static class UnsentChanges
{
    private static readonly KeptCalls mCalls = new("Unsent changes");

    static UnsentChanges() => Stage.Resetting += () => pHasSent = false;

    /// <summary>Something went out with a login, so values from before it may be old.</summary>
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
