namespace Zidaz;

using SkiaSharp;

/// <summary>Paints canvases with Skia, either to the window or, without a GPU, to an image in memory.</summary>
internal static class CanvasPainter
{
    private static readonly Stack<CanvasFrame> Idle = [];
    private static int mDepth;

    // Images are cached in their final size, so Skia needn't cache intermediate ones.
    static CanvasPainter() => SKGraphics.SetResourceCacheTotalByteLimit(8 << 20);

    /// <summary>Renders models, sprites, lines and particles that are placed between widgets. Set by the window if OpenGL is available.</summary>
    public static ICanvasModelPainter? Models { get; set; }

    /// <summary>Number of frames painted so far.</summary>
    public static int FrameCount { get; private set; }

    /// <summary>
    /// Paints all canvases of the screen from back to front, or only those of a camera that renders to a texture. The
    /// scale is in pixels per unit, and the surface starts at the upper left corner of the screen.
    /// </summary>
    /// <param name="tracker">Detects the areas that have changed since the last frame that used the same trace.</param>
    /// <param name="above">Separate surface and trace for all canvases except the rearmost.</param>
    public static void Paint(
        SKCanvas surface,
        float scale,
        Camera? feeding = null,
        DirtyRectTracker? tracker = null,
        (SKCanvas Surface, DirtyRectTracker Trace)? above = null
    )
    {
        // Painting a frame may require another one inside it, such as a camera's texture.
        if (mDepth == 0)
            TextureAtlas.AddQueued();
        mDepth++;
        FrameCount++;
        if (!Idle.TryPop(out var picture))
            picture = new CanvasFrame();
        try
        {
            picture.Paint(surface, scale, feeding, tracker, above);
        }
        finally
        {
            Idle.Push(picture);
            mDepth--;
        }
    }
}
