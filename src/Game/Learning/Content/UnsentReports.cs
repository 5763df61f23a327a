namespace DEZidaz;

/// <summary>
/// What the child did in games and the server hasn't confirmed yet, kept on the device: it goes out with the next report that
/// arrives, or when the child plays again. The server counts a report once, however often it comes.
/// </summary>
internal static class UnsentReports
{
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
