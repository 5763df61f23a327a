namespace DEZidaz;

/// <summary>The calls for messages.</summary>
public static class MessageService
{
    public const string ShowOldMessages = "showOldMessages";
    public const string ShowDeletedMessages = "showDeletedMessages";
    public const string GET_USER_MESSAGE_QUEUE = "GetUserMessageQueue";
    public const string GET_ACHIEVEMENTS_BY_USERID = "GetAchievementsByUserID";
    public const string SAVE_MESSAGE = "SaveMessage";
    public const string PARAM_USER_MESSAGE_QUEUE_ID = "userMessageQueueID";
    public const string PARAM_IS_NEW = "isNew";
    public const string PARAM_IS_DELETED = "isDeleted";

    public static void GetUserMessageQueue(
        bool inShowOldMessages,
        bool inShowDeletedMessages,
        ServiceEventHandler? inCallback,
        object? inUserData
    )
    {
        var request = new ServiceRequest
        {
            _Type = GET_USER_MESSAGE_QUEUE,
            _EventDelegate = inCallback,
            _UserData = inUserData,
            _URL = WebService.mMessagingURL + GET_USER_MESSAGE_QUEUE,
        };
        WebService.AddCommon(request);
        request.AddParam(ShowOldMessages, inShowOldMessages);
        request.AddParam(ShowDeletedMessages, inShowDeletedMessages);
        ServiceCall<ArrayOfMessageInfo>.Create(request, ServiceCallType.NONE, ServiceCallContentType.Xml).DoGet();
    }

    /// <summary>It was seen; deleted, it never comes again.</summary>
    public static void SaveMessage(
        int inQueueID,
        bool inIsNew,
        bool inIsDeleted,
        string? inToken,
        ServiceEventHandler? inCallback,
        object? inUserData
    )
    {
        var request = new ServiceRequest
        {
            _Type = SAVE_MESSAGE,
            _EventDelegate = inCallback,
            _UserData = inUserData,
            _URL = WebService.mMessagingURL + SAVE_MESSAGE,
        };
        if (inToken != null)
            request.AddParam(WebService.PARAM_API_TOKEN, inToken);
        WebService.AddCommon(request);
        request.AddParam(PARAM_USER_MESSAGE_QUEUE_ID, inQueueID);
        request.AddParam(PARAM_IS_NEW, inIsNew);
        request.AddParam(PARAM_IS_DELETED, inIsDeleted);
        WebService.Sign(request, inToken, $"{inQueueID}", $"{inIsNew}", $"{inIsDeleted}");
        ServiceCall<bool>.Create(request).DoSet();
    }
}
