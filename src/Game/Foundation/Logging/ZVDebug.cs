namespace DEZidaz;

/// <summary>What all game code logs through: a message is written only when the global level reaches its priority, or its mask is on.</summary>
public static class ZVDebug
{
    public const uint LOG_MASK_NONE = 0;
    public const uint LOG_MASK_ALL = uint.MaxValue;

    private const int DefaultPriority = 50;

    /// <summary>Starts at 0: messages of the default priority are silent until the console raises it.</summary>
    public static int _Level;
    public static bool _IsOverridenToError;
    public static uint _Mask;

    static ZVDebug() =>
        Stage.Resetting += () =>
        {
            _Level = 0;
            _IsOverridenToError = false;
            _Mask = 0;
        };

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
        if (_Level >= priority)
            Zidaz.Log.Error($"{message}");
    }

    /// <summary>The parts are joined only if the message is written.</summary>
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

    /// <summary>Only writes; the program goes on.</summary>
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
