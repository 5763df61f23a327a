namespace DEZidaz;

/// <summary>The pages that a grown-up can read before agreeing. The home server hands them out, so they open without the internet.</summary>
public static class Documents
{
    public const string TermsAndConditions = "http://home/customercare/terms-and-conditions";
    public const string PrivacyPolicy = "http://home/customercare/privacy-policy";

    /// <summary>For who has answered a question that only grown-ups can.</summary>
    public static void OpenIfRight(string address, bool isCorrectAnswer)
    {
        if (isCorrectAnswer)
            Show(address);
    }

    /// <summary>In the browser; without a connection or a browser a message says so.</summary>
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
        if (!Device.OpenAddress(address))
            GameUtilities.Tell(
                $"No program on this computer shows web pages. You find this one here: {Device.OpenedAddresses.LastOrDefault(address)}"
            );
    }
}
