namespace Zidaz;

/// <summary>
/// Keeps track of visual changes and draws a new frame only if something has changed. The window draws in its ticks;
/// without a window, frames are only drawn on request.
/// </summary>
internal static class FramePainter
{
    private static readonly SoftwarePainter Fallback = new();
    private static (int Tree, int Looks) mDrawn = (-1, -1);
    private static double mHeldUntil;

    static FramePainter() =>
        Stage.Resetting += () =>
        {
            Hold(0);
            LastWidgetMovement = 0;
            Backend.Invalidate();
        };

    /// <summary>Renderer backend. Set by the window, and back to null when it closes. The default is a software renderer without OpenGL.</summary>
    [System.Diagnostics.CodeAnalysis.AllowNull]
    public static IScreenPainter Backend
    {
        get;
        set => field = value ?? Fallback;
    } = Fallback;

    /// <summary>Version number. Rises with each visible change, apart from those counted by <see cref="Stage.TreeVersion"/>.</summary>
    public static int Version { get; private set; }

    /// <summary>The last tick in which a widget traveled across the screen, which prevents the frame rate from being throttled.</summary>
    public static int LastWidgetMovement { get; set; }

    /// <summary>True while the last frame stays on the screen.</summary>
    public static bool IsHeld => Clock.Real < mHeldUntil;

    /// <summary>Keeps the last frame on the screen for a number of seconds.</summary>
    public static void Hold(float seconds) => mHeldUntil = seconds > 0 ? Clock.Real + seconds : 0;

    /// <summary>Reports that something visible has changed, so that a new frame is drawn.</summary>
    public static void Invalidate() => Version++;

    /// <summary>Sets a field that affects the appearance, and requests a new frame if its value has changed.</summary>
    public static void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        Version++;
    }

    /// <summary>Drawing phase of the tick: renders a new frame if the backend is ready and something has changed since the last one.</summary>
    public static void Draw()
    {
        if (IsHeld || !Backend.IsReady)
            return;
        var now = (Stage.TreeVersion, Version);
        if (now == mDrawn && !Backend.IsAnimating)
            return;
        mDrawn = now;
        try
        {
            Backend.DrawScreen();
        }
        catch (Exception e)
        {
            Log.Exception(e);
        }
    }

    /// <summary>Takes a screenshot of 1280×720 pixels.</summary>
    public static Texture Capture() => Backend.Capture();
}
