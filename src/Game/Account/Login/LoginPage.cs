namespace DEZidaz;

/// <summary>A page of the login scene: how it speaks to the grown-up and waits for the server.</summary>
public abstract class LoginPage : UI
{
    /// <summary>Without a text nothing opens, and the receiver hears the answer at once.</summary>
    public static void ShowMessageDialog(string? displayMessage, string titleMessage, string okMessage, SceneObject? messageObject)
    {
        if (!string.IsNullOrEmpty(displayMessage)) GameUtilities.DisplayGenericDB("PfUIGenericDB", displayMessage, titleMessage, messageObject, okMessage, "", "", "", true);
        else if (messageObject != null) messageObject.Send(okMessage);
    }

    protected static string? MessageFor(MembershipUserStatus status) => LoginManager.pInstance is { } manager ? manager.GetMessageByUserStatus(status) : null;

    protected static string? MessageFor(ConnectivityError location) => LoginManager.pInstance is { } manager ? manager.GetConnectivityErrorMessage(location) : null;

    protected static void LogStatus(string screen, string status) => AnalyticAgent.LogEvent(screen, new Dictionary<string, object> { ["Status"] = status });

    protected static void SetBusy(bool busy) => UICursorManager.SetCursor(busy ? "Loading" : UICursorManager.DefaultCursor, true);
}
