namespace DEZidaz;

public enum ServiceCallContentType
{
    Xml,
    Json,
}
