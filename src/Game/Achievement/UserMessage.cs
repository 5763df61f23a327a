namespace DEZidaz;

/// <summary>Messages that wait for the child: without any, whoever asks goes on at once.</summary>
public class UserMessage
{
    public static void ShowMessage(SceneObject inNotifyObject) => inNotifyObject.Send("OnNotifyUIClosed");
}
