namespace Zidaz;

using System.Collections.Concurrent;

/// <summary>The platform log. Listeners hear every entry in order on the game's thread; without any, it goes to standard error.</summary>
public static class Log
{
    private static readonly ConcurrentQueue<LogEntry> FromOthers = new();
    private static Action<LogEntry>? mListeners;
    private static Thread? mGameThread;
    private static bool mTelling;

    /// <summary>The log of one test: it gets every entry, heard or not, and standard error none.</summary>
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
            // Only the game listens, so this is its thread.
            mGameThread = Thread.CurrentThread;
            mListeners += value;
        }
        remove => mListeners -= value;
    }

    public static void Info(string text) => Write(LogKind.Log, text);

    public static void Warn(string text) => Write(LogKind.Warning, text);

    public static void Error(string text) => Write(LogKind.Error, text);

    public static void Assert(bool holds, string text)
    {
        if (!holds)
            Write(LogKind.Assert, text);
    }

    /// <summary>Logs what a hook, routine, handler or message threw.</summary>
    public static void Exception(Exception exception, StageObject? owner = null)
    {
        var where = owner is null ? "" : $" ({owner.GetType().Name} on {owner.Name})";
        Tell(
            new LogEntry(
                LogKind.Exception,
                $"{exception.GetType().Name}: {exception.Message}{where}",
                exception.StackTrace ?? ""
            )
        );
    }

    /// <summary>Writes to standard error. Many desktops keep that in a file, and a full disk must not end the game.</summary>
    public static void Print(string text)
    {
        try
        {
            (Transcript ?? Console.Error).WriteLine(text);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { } // nobody can be told
    }

    internal static void Deliver()
    {
        mGameThread = Thread.CurrentThread;
        while (FromOthers.TryDequeue(out var entry))
            Tell(entry);
    }

    private static void Write(LogKind kind, string text) =>
        Tell(new LogEntry(kind, text, mListeners == null ? "" : Environment.StackTrace));

    private static void Tell(LogEntry entry)
    {
        if (mListeners != null && Thread.CurrentThread != mGameThread)
        {
            FromOthers.Enqueue(entry);
            return;
        }
        // Lines logged by a listener aren't told to listeners, or it would never end.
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
