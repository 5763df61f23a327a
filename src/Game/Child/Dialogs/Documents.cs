namespace DEZidaz;

/// <summary>
/// Legal documents that adults can read before they agree. They are served by the home server, so they open without the internet.
/// </summary>
public static class Documents
{
    public const string TermsAndConditions = "http://home/customercare/terms-and-conditions";
    public const string PrivacyPolicy = "http://home/customercare/privacy-policy";

    /// <summary>Time after opening a document during which no other is opened, in seconds, since a link may be double-clicked.</summary>
    private const float DoubleClick = .5f;

    private static double mOpened = double.NegativeInfinity;

    static Documents() => Stage.Resetting += () => mOpened = double.NegativeInfinity;

    /// <summary>Opens a document if the question of the age gate was answered correctly.</summary>
    public static void OpenIfRight(string address, bool isCorrectAnswer)
    {
        if (isCorrectAnswer)
            Show(address);
    }

    /// <summary>Opens a document in the browser. A message appears if there is no connection or no browser.</summary>
    public static void Open(string address)
    {
        if (!Platform.IsEditor() && Utilities.IsConnectedToWWW())
        {
            Show(address);
            return;
        }
        var message = LoginManager.pInstance is { } manager
            ? manager.GetConnectivityErrorMessage(ConnectivityError.PARENT_LOGIN)
            : null;
        if (!string.IsNullOrEmpty(message))
            GameUtilities.Tell(message);
    }

    private static void Show(string address)
    {
        if (Clock.Game < mOpened + DoubleClick)
            return;
        mOpened = Clock.Game;
        if (!Device.OpenAddress(address))
            GameUtilities.Tell(
                $"No program on this computer can show web pages. You'll find this one here: {Device.OpenedAddresses.LastOrDefault(address)}"
            );
    }
}
