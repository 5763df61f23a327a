namespace DEZidaz;

/// <summary>Step of the wait list that shows the child's queued messages.</summary>
public class UserNotifyUserMessage : UserNotify
{
    protected override void OnWaitBeginImpl() => UserMessage.ShowMessage(Owner);

    private void OnNotifyUIClosed() => OnWaitEnd();
}
