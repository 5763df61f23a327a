namespace DEZidaz;

/// <summary>What the player is told.</summary>
[SceneRecord]
public class ApiTokenStatusMessage
{
    public ApiTokenStatus _ApiTokenStatus;
    public LocaleString _MessageText = new();
}
