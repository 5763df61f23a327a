/*
 * Fetches the user's queue of messages from the messaging server as XML: the request gets the
 * common parameters and two filters, goes out with GET, and carries the callback and user data
 * along for the answer.
 */
namespace DEZidaz;

/// <summary>The calls for messages.</summary>
public static class MessageService
{
    public const string GET_USER_MESSAGE_QUEUE = "GetUserMessageQueue";

    public static void GetUserMessageQueue(bool inShowOldMessages, bool inShowDeletedMessages, ServiceEventHandler? inCallback, object? inUserData)
    {
        var request = new ServiceRequest { _Type = GET_USER_MESSAGE_QUEUE, _EventDelegate = inCallback, _UserData = inUserData, _URL = WebService.mMessagingURL + GET_USER_MESSAGE_QUEUE };
        WebService.AddCommon(request);
        request.AddParam("showOldMessages", inShowOldMessages);
        request.AddParam("showDeletedMessages", inShowDeletedMessages);
        ServiceCall<ArrayOfMessageInfo>.Create(request, ServiceCallType.NONE, ServiceCallContentType.Xml).DoGet();
    }
}
