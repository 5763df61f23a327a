namespace DEZidaz;

/// <summary>The server's clock.</summary>
public static class UtilService
{
    public const string GET_AUTHORITATIVE_TIME = "GetAuthoritativeTime";

    public static void GetAuthoritativeTime(ServiceEventHandler? inCallback, object? inUserData) =>
        Get<DateTime>(WebService.mContentURL, GET_AUTHORITATIVE_TIME, inCallback, inUserData);

    /// <summary>A call that needs no more than who asks.</summary>
    internal static void Get<T>(string endpoint, string method, ServiceEventHandler? callback, object? userData)
    {
        var request = new ServiceRequest
        {
            _Type = method,
            _EventDelegate = callback,
            _UserData = userData,
            _URL = endpoint + method,
        };
        WebService.AddCommon(request);
        ServiceCall<T>.Create(request, ServiceCallType.NONE, ServiceCallContentType.Xml).DoGet();
    }
}
