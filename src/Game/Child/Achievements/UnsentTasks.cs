namespace DEZidaz;

using DEZidaz.Item;

/// <summary>
/// Persistent queue of achievement reports that the server hasn't confirmed. Sending is idempotent: each report counts once.
/// </summary>
internal static class UnsentTasks
{
    private static readonly List<ServiceRequest> mOnTheirWay = [];

    static UnsentTasks() => Stage.Resetting += mOnTheirWay.Clear;

    public static bool pIsEmpty => Own.pIsEmpty;

    private static KeptCalls Own => new("Unsent steps " + UserInfo.pInstance?.UserID);

    /// <summary>
    /// Sends a report and keeps it until it is confirmed. It belongs to the child who took the steps, even if another one is playing when
    /// the response arrives.
    /// </summary>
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

    /// <summary>Sends all reports again that had no response.</summary>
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
