namespace DEZidaz;

/// <summary>Message to the user for a status of the login token.</summary>
[SceneRecord]
public class ApiTokenStatusMessage
{
    public ApiTokenStatus _ApiTokenStatus;
    public LocaleString _MessageText = new();
}
