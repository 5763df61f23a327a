namespace DEZidaz;

/// <summary>Web service client for messages.</summary>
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
    ) =>
        ServiceCall.Get<ArrayOfMessageInfo>(
            WebService.mMessagingURL,
            GET_USER_MESSAGE_QUEUE,
            inCallback,
            inUserData,
            (ShowOldMessages, inShowOldMessages),
            (ShowDeletedMessages, inShowDeletedMessages)
        );

    /// <summary>Marks a message as seen or deleted. A deleted one never comes again.</summary>
    public static void SaveMessage(
        int inQueueID,
        bool inIsNew,
        bool inIsDeleted,
        string? inToken,
        ServiceEventHandler? inCallback,
        object? inUserData
    )
    {
        var request = ServiceRequest.To(
            WebService.mMessagingURL,
            SAVE_MESSAGE,
            inCallback,
            inUserData,
            (PARAM_USER_MESSAGE_QUEUE_ID, inQueueID),
            (PARAM_IS_NEW, inIsNew),
            (PARAM_IS_DELETED, inIsDeleted)
        );
        ServiceCall<bool>.Create(request.For(inToken ?? WebService.pUserToken).Signed()).DoSet();
    }
}
