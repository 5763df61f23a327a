namespace DEZidaz;

/// <summary>Server environment that a product uses.</summary>
public enum Environment
{
    DEV,
    QA,
    STAGING,
    LIVE,
    ALL,
    UNKNOWN,
}
