namespace DEZidaz;

using System.Collections;

/// <summary>
/// Persistent queue of game reports that the server hasn't confirmed. They are retried after a while, with the next report that arrives,
/// and when the child plays again. Sending is idempotent: the server counts each report once.
/// </summary>
internal static class UnsentReports
{
    /// <summary>Id of the child whose reports are being retried, or an empty string.</summary>
    private static string mChild = "";

    static UnsentReports() => Stage.Resetting += () => mChild = "";

    private static string Name => "Unsent reports " + LoginManager.pChildID;

    public static void Keep(UserAnswer report) => Set([.. All().Where(kept => kept.SetID != report.SetID), report]);

    public static void Forget(UserAnswer report) => Set(All().FindAll(kept => kept.SetID != report.SetID));

    /// <summary>Sends all reports separately, so that a rejected one doesn't block the others. The callback runs in any case.</summary>
    public static void Send(Action? then = null)
    {
        var reports = All();
        var waiting = reports.Count;
        if (waiting == 0)
            then?.Invoke();
        foreach (var report in reports)
        {
            ContentService.PostAnswers(
                report,
                Reply<object>.Then(_ =>
                {
                    if (--waiting == 0)
                        then?.Invoke();
                }),
                null
            );
        }
    }

    /// <summary>Starts retrying after a failure, so that a child needn't play a finished game again once the server is back.</summary>
    public static void SendLater()
    {
        var child = LoginManager.pChildID;
        if (mChild == child)
            return;
        mChild = child;
        RoutineRunner.RunRoutine(SendUntilConfirmed(child));
    }

    private static IEnumerator SendUntilConfirmed(string child)
    {
        for (var tries = 0; All().Count > 0; tries++)
        {
            yield return Wait.RealSeconds(Retry.PauseAfter(tries));
            // The next child has a login and reports of its own.
            if (UserInfo.pInstance?.UserID != child)
                break;
            Send();
        }
        if (mChild == child)
            mChild = "";
    }

    private static List<UserAnswer> All() =>
        StoredSettings.Has(Name)
        && JsonRecords.Read(StoredSettings.GetText(Name), typeof(List<UserAnswer>)) is List<UserAnswer> reports
            ? reports
            : [];

    private static void Set(List<UserAnswer> reports)
    {
        if (reports.Count > 0)
            StoredSettings.Set(Name, JsonRecords.Write(reports));
        else
            StoredSettings.Delete(Name);
    }
}
