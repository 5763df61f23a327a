namespace DEZidaz;

public enum ErrorMessageType
{
    NONE,
    VALIDATE_TOKEN_FAILED,
    PREFETCH_ERROR,
    CONNECTION_UNAVAILABLE,
    CRITICAL_ERROR,
}
