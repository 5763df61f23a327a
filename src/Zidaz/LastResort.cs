namespace Zidaz.Program;

using System.Diagnostics;

/// <summary>Whoever asks the program to end sees it end: a driver or a sound system that never answers can't keep it.</summary>
internal sealed class LastResort : Component
{
    // The last saves take three seconds at most, the home server's end five.
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(9);
    private static int mIsReady;

    public static void Prepare()
    {
        if (Interlocked.Exchange(ref mIsReady, 1) == 0)
            new Thread(End) { IsBackground = true }.Start();
    }

    protected override void OnQuit() => Prepare();

    // What the game has saved is on the disk.
    private static void End()
    {
        Thread.Sleep(Patience);
        Process.GetCurrentProcess().Kill();
    }
}
