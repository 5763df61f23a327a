namespace Zidaz.Program;

using System.Diagnostics;

/// <summary>
/// Watchdog that kills the process if it hasn't ended some seconds after being asked to, for example because a graphics or audio driver
/// hangs.
/// </summary>
internal sealed class LastResort : Component
{
    // Longer than the last saves (three seconds at most) and the shutdown of the home server (five) together.
    private static readonly TimeSpan Timeout = TimeSpan.FromSeconds(9);
    private static int mIsReady;

    /// <summary>Starts the countdown. Further calls have no effect.</summary>
    public static void Prepare()
    {
        if (Interlocked.Exchange(ref mIsReady, 1) == 0)
            new Thread(End) { IsBackground = true }.Start();
    }

    protected override void OnQuit() => Prepare();

    // Safe for the family's data: everything that the game has saved is on disk.
    private static void End()
    {
        Thread.Sleep(Timeout);
        Process.GetCurrentProcess().Kill();
    }
}
