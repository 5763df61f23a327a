namespace Zidaz;

public enum LogKind
{
    Error,
    Assert,
    Warning,
    Log,
    Exception,
}
