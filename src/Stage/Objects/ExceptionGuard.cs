namespace Zidaz;

/// <summary>Exception barrier: an exception in a hook, coroutine, event handler or message is logged and ends only that call.</summary>
internal static class ExceptionGuard
{
    /// <param name="hook">Gets the owner, so that it can be a static lambda, which allocates nothing.</param>
    public static void Run<T>(T owner, Action<T> hook)
        where T : StageObject
    {
        try
        {
            hook(owner);
        }
        catch (Exception e)
        {
            Log.Exception(e, owner);
        }
    }

    /// <summary>Raises an event so that an exception in one handler doesn't stop the others.</summary>
    public static void Raise<T>(StageObject owner, Action<T>? handlers, T value)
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
