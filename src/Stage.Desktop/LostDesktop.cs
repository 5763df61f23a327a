namespace Zidaz.Desktop;

using System.Diagnostics;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

/// <summary>
/// Ends the program when the Wayland desktop has ended under it. SDL can wait for that desktop's next picture for ever; the family
/// then couldn't open the game again.
/// </summary>
internal sealed unsafe class LostDesktop : IDisposable
{
    private static readonly TimeSpan Pause = TimeSpan.FromSeconds(5);

    // Where SDL notices the loss itself, the last saves have their time.
    private const int MostLooks = 3;

    private readonly nint mDisplay;
    private readonly Timer mTimer;
    private int mLooks;

    public LostDesktop(SDL_Window* window)
    {
        mDisplay = SDL_GetPointerProperty(
            SDL_GetWindowProperties(window),
            SDL_PROP_WINDOW_WAYLAND_DISPLAY_POINTER,
            nint.Zero
        );
        mTimer = new Timer(_ => Look(), null, mDisplay == 0 ? Timeout.InfiniteTimeSpan : Pause, Pause);
    }

    // What it looks at is freed afterwards.
    public void Dispose() => mTimer.DisposeAsync().AsTask().Wait();

    private void Look()
    {
        if (FindError(mDisplay) != 0 && ++mLooks == MostLooks)
            Process.GetCurrentProcess().Kill();
    }

    [DllImport("libwayland-client.so.0", EntryPoint = "wl_display_get_error")]
    private static extern int FindError(nint display);
}
