namespace DEZidaz;

/// <summary>The calls for looks.</summary>
public static class AvatarService
{
    public const string GET_AVATAR = "GetAvatar";
    public const string GET_AVATAR_BY_USER_ID = "GetAvatarByUserID";
    public const string SET_AVATAR = "SetAvatar";
    public const string GET_AVATAR_DISPLAY_DATA = "GetAvatarDisplayData";
    public const string GET_AVATAR_DISPLAY_DATA_BY_USER_ID = "GetAvatarDisplayDataByUserID";

    public static void GetAvatarData(ServiceEventHandler? inCallback, object? inUserData) =>
        Get<AvatarData>(GET_AVATAR, null, inCallback, inUserData);

    public static void GetAvatarByUserID(string inUserID, ServiceEventHandler? inCallback, object? inUserData) =>
        Get<AvatarData>(GET_AVATAR_BY_USER_ID, inUserID, inCallback, inUserData);

    public static void SetAvatar(AvatarData inAvatarData, ServiceEventHandler? inCallback, object? inUserData)
    {
        var request = Begin(WebService.mContentV2URL, SET_AVATAR, inCallback, inUserData);
        var record = Utilities.ProcessSendObject(inAvatarData);
        request.AddParam("contentXML", record);
        WebService.Sign(request, null, record);
        ServiceCall<SetAvatarResult>.Create(request, ServiceCallType.NONE, ServiceCallContentType.Xml).DoSet();
    }

    public static void GetAvatarDisplayData(ServiceEventHandler? inCallback, object? inUserData) =>
        Get<AvatarDisplayData>(GET_AVATAR_DISPLAY_DATA, null, inCallback, inUserData);

    public static void GetAvatarDisplayDataByUserID(
        string inUserID,
        ServiceEventHandler? inCallback,
        object? inUserData
    ) => Get<AvatarDisplayData>(GET_AVATAR_DISPLAY_DATA_BY_USER_ID, inUserID, inCallback, inUserData);

    private static void Get<T>(string method, string? userID, ServiceEventHandler? callback, object? userData)
    {
        var request = Begin(WebService.mContentURL, method, callback, userData);
        if (userID != null)
            request.AddParam("userID", userID);
        ServiceCall<T>.Create(request, ServiceCallType.NONE, ServiceCallContentType.Xml).DoGet();
    }

    private static ServiceRequest Begin(string endpoint, string method, ServiceEventHandler? callback, object? userData)
    {
        var request = new ServiceRequest
        {
            _Type = method,
            _EventDelegate = callback,
            _UserData = userData,
            _URL = endpoint + method,
        };
        WebService.AddCommon(request);
        return request;
    }
}
