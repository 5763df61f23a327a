namespace Zidaz;

/// <summary>Entry of the <see cref="Log"/>.</summary>
public sealed class LogEntry(LogKind kind, string text, string? stack = null)
{
    private string? mStack = stack;

    public LogKind Kind { get; } = kind;

    public string Text { get; } = text;

    /// <summary>
    /// Stack trace of the exception, or of the call that wrote the entry. That one is only collected when a listener asks for it, because it
    /// takes milliseconds. It must do so before it returns.
    /// </summary>
    public string Stack => mStack ??= Environment.StackTrace;
}
