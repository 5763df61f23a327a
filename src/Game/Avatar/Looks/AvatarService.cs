/*
 * Turns each request for a look or a profile into a call of the server method named by a constant,
 * and hands the caller's callback and user data on to ServiceCall. The reply reaches the caller
 * only through that callback, since the methods return nothing. Reading goes to the content
 * address, while saving goes to the V2 address.
 */
namespace DEZidaz;

/// <summary>Web service client for the looks of avatars.</summary>
public static class AvatarService
{
    public const string GET_AVATAR = "GetAvatar";
    public const string GET_AVATAR_BY_USER_ID = "GetAvatarByUserID";
    public const string SET_AVATAR = "SetAvatar";
    public const string GET_AVATAR_DISPLAY_DATA = "GetAvatarDisplayData";
    public const string GET_AVATAR_DISPLAY_DATA_BY_USER_ID = "GetAvatarDisplayDataByUserID";

    /// <summary>
    /// Sends no user ID, unlike GetAvatarByUserID.
    /// </summary>
    public static void GetAvatarData(ServiceEventHandler? inCallback, object? inUserData) =>
        ServiceCall.Get<AvatarData>(WebService.mContentURL, GET_AVATAR, inCallback, inUserData);

    public static void GetAvatarByUserID(string inUserID, ServiceEventHandler? inCallback, object? inUserData) =>
        ServiceCall.Get<AvatarData>(
            WebService.mContentURL,
            GET_AVATAR_BY_USER_ID,
            inCallback,
            inUserData,
            ("userID", inUserID)
        );

    /// <summary>
    /// The record travels as text in one parameter, made by ProcessSendObject. The reply is a
    /// SetAvatarResult, not the saved look.
    /// </summary>
    public static void SetAvatar(AvatarData inAvatarData, ServiceEventHandler? inCallback, object? inUserData) =>
        ServiceCall.Set<SetAvatarResult>(
            WebService.mContentV2URL,
            SET_AVATAR,
            inCallback,
            inUserData,
            ("contentXML", Utilities.ProcessSendObject(inAvatarData))
        );

    public static void GetAvatarDisplayData(ServiceEventHandler? inCallback, object? inUserData) =>
        ServiceCall.Get<AvatarDisplayData>(WebService.mContentURL, GET_AVATAR_DISPLAY_DATA, inCallback, inUserData);

    public static void GetAvatarDisplayDataByUserID(
        string inUserID,
        ServiceEventHandler? inCallback,
        object? inUserData
    ) =>
        ServiceCall.Get<AvatarDisplayData>(
            WebService.mContentURL,
            GET_AVATAR_DISPLAY_DATA_BY_USER_ID,
            inCallback,
            inUserData,
            ("userID", inUserID)
        );
}
