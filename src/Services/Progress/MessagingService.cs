namespace Zidaz.Services;

/// <summary>Messages that wait for a user: nobody has sent any.</summary>
public sealed class MessagingService : Service
{
    public override string Path => "/Common/MessagingWebService.asmx/";

    [Call]
    public object GetUserMessageQueue(Call call) => new ArrayOfMessageInfo { MessageInfo = [] };
}
