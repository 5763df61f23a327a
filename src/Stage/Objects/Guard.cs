namespace Zidaz;

/// <summary>An exception in a hook, routine, handler or message is logged with its stack and ends only that call.</summary>
internal static class Guard
{
    public static void Run(StageObject owner, Action hook)
    {
        try { hook(); }
        catch (Exception e) { Log.Exception(e, owner); }
    }
}
