/*
 * Asks the content service for its time by a GET request, reads the reply as a DateTime, and
 * passes the caller's callback and user data along in the request.
 */
namespace DEZidaz;

/// <summary>Small calls that no feature owns.</summary>
public static class UtilService
{
    public static void GetAuthoritativeTime(ServiceEventHandler? inCallback, object? inUserData)
    {
        var request = new ServiceRequest
        {
            _Type = "GetAuthoritativeTime",
            _EventDelegate = inCallback,
            _UserData = inUserData,
            _URL = WebService.mContentURL + "GetAuthoritativeTime",
        };
        WebService.AddCommon(request);
        ServiceCall<DateTime>.Create(request).DoGet();
    }
}
