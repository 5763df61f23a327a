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

    /// <summary>The game's number on the network.</summary>
    public static string AppID => "";

    public static void Initialize(Action completed) => completed();

    /// <summary>Asks the network for a record: an error or the record's text comes back.</summary>
    public static void Get(string path, Action<string?, string> answered) => answered("There is no network to ask for " + path, "");

    public static void ReportActivation() => EventJournal.Write("Social", "activated", null);

    public static void LogEvent(string name, Dictionary<string, object>? parameters) => EventJournal.Write("Social", name, parameters);
}
