namespace DEZidaz;

/// <summary>Web service for the server's time.</summary>
public static class UtilService
{
    public const string GET_AUTHORITATIVE_TIME = "GetAuthoritativeTime";

    public static void GetAuthoritativeTime(ServiceEventHandler? inCallback, object? inUserData) =>
        ServiceCall.Get<DateTime>(WebService.mContentURL, GET_AUTHORITATIVE_TIME, inCallback, inUserData);
}
