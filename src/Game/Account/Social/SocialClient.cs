namespace DEZidaz;

using System.Collections;

/// <summary>
/// HTTP client for a social network, whose address and app id come from the product settings. A family's computer has neither: then every
/// request fails at once, nothing leaves the house, and reported events stay in the family's own journal. Callbacks never come before the
/// next tick.
/// </summary>
internal static class SocialClient
{
    public const string AddressKey = "SocialNetworkURL";
    public const string AppKey = "SocialNetworkAppID";

    private const string GraphVersion = "v4.0";
    private const float LongestWait = 20;

    static SocialClient() => Stage.Resetting += Logout;

    public static bool IsLoggedIn => AccessToken.Length > 0;

    /// <summary>Id of the user, or "-1" if nobody is logged in.</summary>
    public static string UserID { get; private set; } = "-1";

    public static string AccessToken { get; private set; } = "";

    /// <summary>Id of the game on the network.</summary>
    public static string AppID => Setting(AppKey);

    public static void Initialize(Action completed) => completed();

    /// <summary>Logs in. If that fails, an earlier login stays valid.</summary>
    public static void Login(IEnumerable<string> permissions, Action<SocialReply> answered)
    {
        var fields = new Dictionary<string, string> { ["app_id"] = AppID, ["scope"] = string.Join(',', permissions) };
        Send("POST", "login", fields, reply =>
        {
            if (
                reply.Error == null
                && reply.Read() is { } user
                && user.GetValueOrDefault("access_token") is string { Length: > 0 } token
            )
            {
                UserID = $"{user.GetValueOrDefault("user_id")}";
                AccessToken = token;
            }
            else if (reply.Error == null)
                reply = reply with { Error = "Nobody logged in" };
            answered(reply);
        });
    }

    public static void Logout()
    {
        UserID = "-1";
        AccessToken = "";
    }

    /// <summary>Reads, changes or deletes a record. The callback receives an error if the user has changed in the meantime.</summary>
    public static void Graph(
        string path,
        string method,
        Dictionary<string, string>? fields,
        Action<SocialReply>? answered
    )
    {
        var user = UserID;
        Send(method, GraphVersion + "/" + path.TrimStart('/'), fields, reply =>
            answered?.Invoke(user == UserID ? reply : new SocialReply("The user has changed", ""))
        );
    }

    /// <summary>Opens a dialog in which the network asks the player whether to send this.</summary>
    public static void ShowDialog(string kind, Dictionary<string, string> fields, Action<SocialReply> answered) =>
        Send("POST", "dialog/" + kind, new Dictionary<string, string>(fields) { ["app_id"] = AppID }, answered);

    public static void ReportActivation() => EventJournal.Write("Social", "activated", null);

    public static void LogEvent(string name, Dictionary<string, object>? parameters) =>
        EventJournal.Write("Social", name, parameters);

    private static string Setting(string key) => ProductSettings.pInstance?.GetCustomKeyValue(key) ?? "";

    private static void Send(
        string method,
        string path,
        Dictionary<string, string>? fields,
        Action<SocialReply> answered
    )
    {
        var request = new WebRequest(Setting(AddressKey).TrimEnd('/') + "/" + path, method)
        {
            TimeoutSeconds = LongestWait,
        };
        if (IsLoggedIn)
            request.Headers.Add(new("Authorization", "Bearer " + AccessToken));
        request.Form.AddRange(fields ?? []);
        RoutineRunner.RunRoutine(Wait());

        IEnumerator Wait()
        {
            yield return request.Send();
            answered(new SocialReply(request.Error, request.Text));
        }
    }
}
