namespace Zidaz;

/// <summary>Virtual screen of 1280×720 units, independent of the size of the window.</summary>
public static class Screen
{
    public const int Width = 1280;
    public const int Height = 720;
    public const float Dpi = 115;

    public static Rect SafeArea => new(0, 0, Width, Height);

    /// <summary>
    /// Keeps the last frame on the screen while a view is replaced by another one that still has to load. Ends by itself after the given
    /// number of seconds.
    /// </summary>
    public static void Hold(float atMost) => FramePainter.Hold(atMost);

    /// <summary>Shows the new view.</summary>
    public static void Release() => FramePainter.Hold(0);

    /// <summary>Takes a screenshot of the current frame. Without OpenGL it only contains the canvases.</summary>
    public static Texture Capture() => FramePainter.Capture();
}
