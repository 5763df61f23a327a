namespace DEZidaz;

/// <summary>Text and rank of one kind of error; the higher rank replaces the lower one.</summary>
[SceneRecord]
public class ErrorMessageInfo
{
    public ErrorMessageType _MessageType;
    public LocaleString _MessageText = new();
    public int _Priority;
}
