namespace Zidaz;

using SkiaSharp;

/// <summary>Paints canvases with Skia: on the window's surface, or on one in memory for a picture without a GPU.</summary>
internal static class CanvasPainter
{
    private static readonly Stack<CanvasPicture> Idle = [];
    private static int mDepth;

    // What is scaled in memory is kept in its final size; Skia needn't keep the steps.
    static CanvasPainter() => SKGraphics.SetResourceCacheTotalByteLimit(8 << 20);

    /// <summary>Draws models, sprites, lines and particles that stand among the widgets; the window sets it where there is OpenGL.</summary>
    public static ICanvasModels? Models { get; set; }

    /// <summary>Counts the pictures painted so far.</summary>
    public static int Pictures { get; private set; }

    /// <summary>
    /// Paints all canvases of the screen in their common order, or only those of a camera that feeds a texture. One unit
    /// takes "scale" pixels; the surface's upper left corner is that of the screen.
    /// </summary>
    /// <param name="trace">Finds what differs from the last picture with the same one.</param>
    /// <param name="above">Takes all canvases but the rearmost, with a trace of their own.</param>
    public static void Paint(
        SKCanvas surface,
        float scale,
        Camera? feeding = null,
        PictureTrace? trace = null,
        (SKCanvas Surface, PictureTrace Trace)? above = null
    )
    {
        // A picture may need another one while it is painted.
        if (mDepth == 0)
            StillAtlas.TakeIn();
        mDepth++;
        Pictures++;
        if (!Idle.TryPop(out var picture))
            picture = new CanvasPicture();
        try
        {
            picture.Paint(surface, scale, feeding, trace, above);
        }
        finally
        {
            Idle.Push(picture);
            mDepth--;
        }
    }
}
