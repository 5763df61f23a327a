namespace Zidaz;

/// <summary>An exception in a hook, routine, handler or message is logged with its stack and ends only that call.</summary>
internal static class Guard
{
    public static void Run(StageObject owner, Action hook)
    {
        try
        {
            hook();
        }
        catch (Exception e)
        {
            Log.Exception(e, owner);
        }
    }

    /// <summary>Tells each handler of an event.</summary>
    public static void Tell<T>(StageObject owner, Action<T>? handlers, T value)
    {
        foreach (var handler in Delegate.EnumerateInvocationList(handlers))
        {
            try
            {
                handler(value);
            }
            catch (Exception e)
            {
                Log.Exception(e, owner);
            }
        }
    }
}
