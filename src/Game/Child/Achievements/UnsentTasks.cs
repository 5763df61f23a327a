namespace DEZidaz;

using DEZidaz.Item;

/// <summary>Reports of steps that the server hasn't confirmed, kept on the device until it has: each counts once, however often it is sent.</summary>
internal static class UnsentTasks
{
    private static readonly List<ServiceRequest> mOnTheirWay = [];

    static UnsentTasks() => Stage.Resetting += mOnTheirWay.Clear;

    public static bool pIsEmpty => Own.pIsEmpty;

    private static KeptCalls Own => new("Unsent steps " + UserInfo.pInstance?.UserID);

    /// <summary>It stays the child's that took the steps, who may have left when the answer comes.</summary>
    public static void Send(ServiceRequest report, Action<ArrayOfAchievementTaskSetResponse?> then)
    {
        var own = Own;
        own.Keep(report);
        mOnTheirWay.Add(report);
        report._EventDelegate = Reply<ArrayOfAchievementTaskSetResponse>.Then(reply =>
        {
            mOnTheirWay.Remove(report);
            if (reply != null || KeptCalls.IsOld(report))
                own.Forget(report);
            then(reply);
        });
        ServiceCall<ArrayOfAchievementTaskSetResponse>.Create(report).DoSet();
    }

    /// <summary>What had no answer so far.</summary>
    public static void SendAgain(Action<ArrayOfAchievementTaskSetResponse?> then)
    {
        if (mOnTheirWay.Count > 0)
            return;
        foreach (var report in Own.Read())
        {
            report._URL = WebService.mAchievementV2URL + report._Type;
            Send(report, then);
        }
    }
}
