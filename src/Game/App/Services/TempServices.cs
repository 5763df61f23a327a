/*
 * Sends two GET requests, one to the item store and one to the authentication service, through a
 * shared generic Get whose type argument sets what the reply is read as.
 */
namespace DEZidaz;

/// <summary>Two calls that no feature owns.</summary>
public static class TempServices
{
    public const string GET_RANK_ATTRIBUTE_DATA = "GetRankAttributeData";
    public const string GET_USERINFO_BY_TOKEN = "GetUserInfoByApiToken";

    public static void GetRankAttributeData(ServiceEventHandler? inCallback, object? inUserData) =>
        Get<ArrayOfRankAttributeData>(WebService.mItemStoreURL, GET_RANK_ATTRIBUTE_DATA, inCallback, inUserData);

    public static void GetUserInfoByApiToken(ServiceEventHandler? inCallback, object? inUserData) =>
        Get<UserInfo>(WebService.mAuthenticationURL, GET_USERINFO_BY_TOKEN, inCallback, inUserData);

    /// <summary>
    /// Endpoint and method name are joined with nothing between them, so the endpoint has to bring
    /// its own separator.
    /// </summary>
    internal static void Get<T>(string endpoint, string method, ServiceEventHandler? callback, object? userData)
    {
        var request = new ServiceRequest { _Type = method, _EventDelegate = callback, _UserData = userData, _URL = endpoint + method };
        WebService.AddCommon(request);
        ServiceCall<T>.Create(request, ServiceCallType.NONE, ServiceCallContentType.Xml).DoGet();
    }
}
