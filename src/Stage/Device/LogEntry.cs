namespace Zidaz;

public sealed record LogEntry(LogKind Kind, string Text, string Stack);
