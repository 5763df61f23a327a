namespace DEZidaz;

/// <summary>Logger for game code. Writes a message only if the log level reaches its priority, or if its mask is enabled.</summary>
public static class ZVDebug
{
    public const uint LOG_MASK_NONE = 0;
    public const uint LOG_MASK_ALL = uint.MaxValue;

    private const int DefaultPriority = 50;

    /// <summary>Log level. Starts at 0, so that messages of the default priority are off until the console raises it.</summary>
    public static int _Level;
    public static bool _IsOverridenToError;
    public static uint _Mask;

    static ZVDebug() =>
        Stage.Resetting += () =>
        {
            _Level = 0;
            _IsOverridenToError = false;
            _Mask = 0;
            LogsErrors = false;
        };

    /// <summary>Used by tests to log all errors whatever the level, but not the many messages of the same priority.</summary>
    internal static bool LogsErrors { get; set; }

    public static void Log(object? message) => Log(message, DefaultPriority);

    public static void Log(object? message, int priority)
    {
        if (_Level >= priority)
            Write(message);
    }

    public static void Log(object? message, uint mask)
    {
        if ((mask & _Mask) != 0)
            Write(message);
    }

    public static void LogWarning(object? message, int priority = DefaultPriority)
    {
        if (_Level < priority)
            return;
        if (_IsOverridenToError)
            Zidaz.Log.Error($"{message}");
        else
            Zidaz.Log.Warn($"{message}");
    }

    public static void LogError(object? message, int priority = DefaultPriority)
    {
        if (LogsErrors || _Level >= priority)
            Zidaz.Log.Error($"{message}");
    }

    /// <summary>Builds the message only if it is written.</summary>
    public static void LogFastP(int priority, params object?[] parts)
    {
        if (_Level >= priority)
            Write(string.Concat(parts));
    }

    public static void LogFastM(uint mask, params object?[] parts)
    {
        if ((mask & _Mask) != 0)
            Write(string.Concat(parts));
    }

    /// <summary>Only logs a failed assertion; the program continues.</summary>
    public static void Assert(bool result, string message = "--NO MESSAGE--")
    {
        if (!result)
            Zidaz.Log.Error("ASSERT FAILED: " + message);
    }

    private static void Write(object? message)
    {
        if (_IsOverridenToError)
            Zidaz.Log.Error($"{message}");
        else
            Zidaz.Log.Info($"{message}");
    }
}
