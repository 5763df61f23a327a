namespace Zidaz;

/// <summary>Entry of the <see cref="Log"/>, with the stack trace if there is one.</summary>
public sealed record LogEntry(LogKind Kind, string Text, string Stack);
