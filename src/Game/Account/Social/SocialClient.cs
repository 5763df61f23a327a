namespace DEZidaz;

/// <summary>
/// The network's own program. A family's machine has none, so it is ready at once, nobody is ever logged in, and what the game
/// reports stays in the family's own journal.
/// </summary>
internal static class SocialClient
{
    public static bool IsLoggedIn => false;

    /// <summary>"-1" for nobody.</summary>
    public static string UserID => "-1";

    public static string AccessToken => "";

    public static void Initialize(Action completed) => completed();

    public static void ReportActivation() => EventJournal.Write("Social", "activated", null);

    public static void LogEvent(string name, Dictionary<string, object>? parameters) => EventJournal.Write("Social", name, parameters);
}
