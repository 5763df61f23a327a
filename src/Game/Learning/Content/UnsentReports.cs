namespace DEZidaz;

using System.Collections;

/// <summary>
/// What the child did in games and the server hasn't confirmed yet, kept on the device: it goes out after a while, with the next
/// report that arrives, or when the child plays again. The server counts a report once, however often it comes.
/// </summary>
internal static class UnsentReports
{
    /// <summary>Whose reports are being sent again; empty for nobody's.</summary>
    private static string mChild = "";

    static UnsentReports() => Stage.Resetting += () => mChild = "";

    private static string Name => "Unsent reports " + LoginManager.pChildID;

    public static void Keep(UserAnswer report) => Set([.. All().Where(kept => kept.SetID != report.SetID), report]);

    public static void Forget(UserAnswer report) => Set(All().FindAll(kept => kept.SetID != report.SetID));

    /// <summary>All of them, each for itself: one that the server refuses holds up no other. Then goes on in any case.</summary>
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

    /// <summary>After a failure. Who has played a game to its end needn't do so once more when the server is back.</summary>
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
            // Who comes next has reports and a login of its own.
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
