namespace DEZidaz;

/// <summary>What the player is told.</summary>
[SceneRecord]
public class ConnectivityErrorMessage
{
    public ConnectivityError _ErrorLocation;
    public LocaleString _MessageText = new();
}
