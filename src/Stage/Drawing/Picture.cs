namespace Zidaz;

/// <summary>
/// The picture of the screen. It is drawn when something changed: by the window in its ticks, or without one only when it is
/// asked for.
/// </summary>
internal static class Picture
{
    private static readonly FlatPainter Flat = new();
    private static (int Tree, int Looks) mDrawn = (-1, -1);

    static Picture() =>
        Stage.Resetting += () =>
        {
            LastJourney = 0;
            Painter.Forget();
        };

    /// <summary>Draws the pictures. The window puts its own painter here, and null when it closes; without a window there is one that knows no OpenGL.</summary>
    [System.Diagnostics.CodeAnalysis.AllowNull]
    public static IPicturePainter Painter
    {
        get;
        set => field = value ?? Flat;
    } = Flat;

    /// <summary>Counts changes of places and looks in the worlds; those of the tree and of canvases are counted by the stage.</summary>
    public static int Version { get; private set; }

    /// <summary>The tick in which a widget last went some way across the screen, instead of rocking on its place.</summary>
    public static int LastJourney { get; set; }

    /// <summary>Something that a camera may see has changed.</summary>
    public static void Change() => Version++;

    /// <summary>Writes a value that shows, and has the next picture drawn if it is another one.</summary>
    public static void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        Version++;
    }

    /// <summary>One step of the tick: a new picture if the painter has time for one and it would differ from the last.</summary>
    public static void Draw()
    {
        if (!Painter.IsWaiting)
            return;
        var now = (Stage.TreeVersion, Version);
        if (now == mDrawn && !Painter.IsMoving)
            return;
        mDrawn = now;
        try
        {
            Painter.DrawScreen();
        }
        catch (Exception e)
        {
            Log.Exception(e);
        }
    }

    /// <summary>The screen as it is now, 1280×720 pixels.</summary>
    public static Texture Capture() => Painter.Capture();
}
