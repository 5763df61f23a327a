namespace DEZidaz;

/// <summary>HTTP method of a server call.</summary>
public enum ServiceCallRequestType
{
    POST,
    GET,
    DELETE,
    PUT,
}
