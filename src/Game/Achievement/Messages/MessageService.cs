/*
 * Builds and sends the calls to the messaging server: one fetches the queue of messages as XML,
 * the other stores whether a single message is new or deleted. Both put the callback and user data
 * into the request and add the common parameters before sending.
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

    /// <summary>It was seen; deleted, it never comes again.</summary>
    public static void SaveMessage(int inQueueID, bool inIsNew, bool inIsDeleted, string? inToken, ServiceEventHandler? inCallback, object? inUserData)
    {
        const string Method = "SaveMessage";
        var request = new ServiceRequest { _Type = Method, _EventDelegate = inCallback, _UserData = inUserData, _URL = WebService.mMessagingURL + Method };
        // A null token is left out of the parameters, yet Sign still receives it.
        if (inToken != null) request.AddParam(WebService.PARAM_API_TOKEN, inToken);
        WebService.AddCommon(request);
        request.AddParam("userMessageQueueID", inQueueID);
        request.AddParam("isNew", inIsNew);
        request.AddParam("isDeleted", inIsDeleted);
        // The signature covers the values as C# writes them, in this order: 1000, true and false
        // are signed as "1000", "True" and "False".
        WebService.Sign(request, inToken, $"{inQueueID}", $"{inIsNew}", $"{inIsDeleted}");
        ServiceCall<bool>.Create(request).DoSet();
    }
}
