namespace Zidaz;

using System.Collections.Concurrent;

/// <summary>Log of the engine and the game. Listeners receive all entries on the game thread; without any, they go to standard error.</summary>
public static class Log
{
    private static readonly ConcurrentQueue<LogEntry> FromOthers = new();
    private static Action<LogEntry>? mListeners;
    private static Thread? mGameThread;
    private static bool mTelling;

    /// <summary>Used by tests to capture the log of a single test instead of writing it to standard error.</summary>
    internal static TextWriter? Transcript { get; set; }

    static Log()
    {
        Stage.Resetting += FromOthers.Clear;
        TaskScheduler.UnobservedTaskException += (_, report) =>
        {
            Exception(report.Exception.InnerException ?? report.Exception);
            report.SetObserved();
        };
    }

    public static event Action<LogEntry>? Written
    {
        add
        {
            // Only the game adds listeners, so the calling thread is the game thread.
            mGameThread = Thread.CurrentThread;
            mListeners += value;
        }
        remove => mListeners -= value;
    }

    public static void Info(string text) => Write(LogKind.Log, text);

    public static void Warn(string text) => Write(LogKind.Warning, text);

    public static void Error(string text) => Write(LogKind.Error, text);

    /// <summary>Logs an exception from a hook, coroutine, event handler or message, with the component that caused it.</summary>
    public static void Exception(Exception exception, StageObject? owner = null)
    {
        var where = owner is null ? "" : $" ({owner.GetType().Name} on {owner.Name})";
        Notify(
            new LogEntry(
                LogKind.Exception,
                $"{exception.GetType().Name}: {exception.Message}{where}",
                exception.StackTrace ?? ""
            )
        );
    }

    /// <summary>Writes to standard error, which many desktops redirect to a file. Errors are ignored: a full disk must not crash the game.</summary>
    public static void Print(string text)
    {
        try
        {
            (Transcript ?? Console.Error).WriteLine(text);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { } // there is nowhere left to report it
    }

    internal static void Deliver()
    {
        mGameThread = Thread.CurrentThread;
        while (FromOthers.TryDequeue(out var entry))
            Notify(entry);
    }

    private static void Write(LogKind kind, string text) => Notify(new LogEntry(kind, text));

    private static void Notify(LogEntry entry)
    {
        if (mListeners != null && Thread.CurrentThread != mGameThread)
        {
            // Later it would be the stack of the game thread.
            _ = entry.Stack;
            FromOthers.Enqueue(entry);
            return;
        }
        // Entries logged by a listener aren't passed to listeners, to avoid endless recursion.
        var isHeard = mListeners != null && !mTelling;
        if (!isHeard || Transcript != null)
            Print(
                entry.Kind == LogKind.Exception
                    ? $"{entry.Kind}: {entry.Text}\n{entry.Stack}"
                    : $"{entry.Kind}: {entry.Text}"
            );
        if (!isHeard)
            return;
        mTelling = true;
        foreach (var listener in mListeners!.GetInvocationList())
        {
            try
            {
                ((Action<LogEntry>)listener)(entry);
            }
            catch (Exception e)
            {
                Print(e.ToString());
            }
        }
        mTelling = false;
    }
}
