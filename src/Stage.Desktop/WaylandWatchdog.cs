namespace Zidaz.Desktop;

using System.Diagnostics;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

/// <summary>
/// Watchdog that ends the program when the Wayland desktop has crashed. SDL may then wait for the next frame for ever,
/// and the family couldn't start the game again.
/// </summary>
internal sealed unsafe class WaylandWatchdog : IDisposable
{
    private static readonly TimeSpan Interval = TimeSpan.FromSeconds(5);

    // Number of checks before the program is killed, to leave time for saving if SDL notices the loss itself.
    private const int MaxFailedChecks = 3;

    private readonly nint mDisplay;
    private readonly Timer mTimer;
    private int mFailedChecks;

    public WaylandWatchdog(SDL_Window* window)
    {
        mDisplay = SDL_GetPointerProperty(
            SDL_GetWindowProperties(window),
            SDL_PROP_WINDOW_WAYLAND_DISPLAY_POINTER,
            nint.Zero
        );
        mTimer = new Timer(_ => Check(), null, mDisplay == 0 ? Timeout.InfiniteTimeSpan : Interval, Interval);
    }

    // Waits for a running check, because it uses memory that is freed afterward.
    public void Dispose() => mTimer.DisposeAsync().AsTask().Wait();

    private void Check()
    {
        if (FindError(mDisplay) != 0 && ++mFailedChecks == MaxFailedChecks)
            Process.GetCurrentProcess().Kill();
    }

    [DllImport("libwayland-client.so.0", EntryPoint = "wl_display_get_error")]
    private static extern int FindError(nint display);
}
