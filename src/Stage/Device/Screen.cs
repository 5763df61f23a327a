namespace Zidaz;

/// <summary>Virtual screen of 1280×720 units, independent of the size of the window.</summary>
public static class Screen
{
    public const int Width = 1280;
    public const int Height = 720;
    public const float Dpi = 115;

    public static Rect SafeArea => new(0, 0, Width, Height);

    /// <summary>Takes a screenshot of the current frame. Without OpenGL it only contains the canvases.</summary>
    public static Texture Capture() => FramePainter.Capture();
}
