namespace DEZidaz;

/// <summary>Text and priority of a type of error. An error of higher priority replaces the one that is shown.</summary>
[SceneRecord]
public class ErrorMessageInfo
{
    public ErrorMessageType _MessageType;
    public LocaleString _MessageText = new();
    public int _Priority;
}
