/*
 * Sends two read requests through ServiceCall.Get, which hands the typed reply to the callback.
 * Rank data comes from the item store address, the user record from the authentication address.
 */
namespace DEZidaz;

/// <summary>Web service calls that belong to no particular feature.</summary>
public static class TempServices
{
    public const string GET_RANK_ATTRIBUTE_DATA = "GetRankAttributeData";
    public const string GET_USERINFO_BY_TOKEN = "GetUserInfoByApiToken";

    public static void GetRankAttributeData(ServiceEventHandler? inCallback, object? inUserData) =>
        ServiceCall.Get<ArrayOfRankAttributeData>(
            WebService.mItemStoreURL,
            GET_RANK_ATTRIBUTE_DATA,
            inCallback,
            inUserData
        );

    /// <summary>
    /// Unlike the method of this name in UserService, it takes no token from the caller.
    /// </summary>
    public static void GetUserInfoByApiToken(ServiceEventHandler? inCallback, object? inUserData) =>
        ServiceCall.Get<UserInfo>(WebService.mAuthenticationURL, GET_USERINFO_BY_TOKEN, inCallback, inUserData);
}
