/*
 * Severity of a log entry, which LogEntry carries in its Kind.
 */
namespace Zidaz;

public enum LogKind
{
    Error,
    Warning,
    Log,
    Exception,
}
