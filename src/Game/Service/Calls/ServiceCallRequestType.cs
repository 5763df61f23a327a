namespace DEZidaz;

public enum ServiceCallRequestType
{
    POST,
    GET,
    DELETE,
    PUT,
}
