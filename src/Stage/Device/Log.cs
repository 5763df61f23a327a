namespace Zidaz;

using System.Collections.Concurrent;

/// <summary>The platform log. Listeners hear every entry in order on the game's thread; without any, it goes to standard error.</summary>
public static class Log
{
    private static readonly ConcurrentQueue<LogEntry> FromOthers = new();
    private static readonly Thread GameThread = Thread.CurrentThread;
    private static bool mTelling;

    public static event Action<LogEntry>? Written;

    public static void Info(string text) => Write(LogKind.Log, text);

    public static void Warn(string text) => Write(LogKind.Warning, text);

    public static void Error(string text) => Write(LogKind.Error, text);

    public static void Assert(bool holds, string text)
    {
        if (!holds) Write(LogKind.Assert, text);
    }

    /// <summary>Logs what a hook, routine, handler or message threw.</summary>
    public static void Exception(Exception exception, StageObject? owner = null)
    {
        var where = owner is null ? "" : $" ({owner.GetType().Name} on {owner.Name})";
        Tell(new LogEntry(LogKind.Exception, $"{exception.GetType().Name}: {exception.Message}{where}", exception.StackTrace ?? ""));
    }

    internal static void Deliver()
    {
        while (FromOthers.TryDequeue(out var entry)) Tell(entry);
    }

    private static void Write(LogKind kind, string text) => Tell(new LogEntry(kind, text, Written == null ? "" : Environment.StackTrace));

    private static void Tell(LogEntry entry)
    {
        if (Thread.CurrentThread != GameThread && Written != null)
        {
            FromOthers.Enqueue(entry);
            return;
        }
        if (Written == null || mTelling)
        {
            System.Console.Error.WriteLine(entry.Stack.Length == 0 ? $"{entry.Kind}: {entry.Text}" : $"{entry.Kind}: {entry.Text}\n{entry.Stack}");
            return;
        }
        mTelling = true;
        try { Written(entry); }
        catch (Exception e) { System.Console.Error.WriteLine(e); }
        mTelling = false;
    }
}
