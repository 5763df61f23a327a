namespace DEZidaz;

/// <summary>The servers that a product talks to.</summary>
public enum Environment
{
    DEV,
    QA,
    STAGING,
    LIVE,
    ALL,
    UNKNOWN,
}
