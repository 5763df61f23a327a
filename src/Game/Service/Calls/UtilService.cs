namespace DEZidaz;

/// <summary>The server's clock.</summary>
public static class UtilService
{
    public const string GET_AUTHORITATIVE_TIME = "GetAuthoritativeTime";

    public static void GetAuthoritativeTime(ServiceEventHandler? inCallback, object? inUserData) =>
        ServiceCall.Get<DateTime>(WebService.mContentURL, GET_AUTHORITATIVE_TIME, inCallback, inUserData);
}
