namespace DEZidaz;

/// <summary>Message to the user for a connection that failed in a certain situation.</summary>
[SceneRecord]
public class ConnectivityErrorMessage
{
    public ConnectivityError _ErrorLocation;
    public LocaleString _MessageText = new();
}
