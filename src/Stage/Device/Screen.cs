namespace Zidaz;

/// <summary>The screen as the game sees it, whatever the window's size.</summary>
public static class Screen
{
    public const int Width = 1280;
    public const int Height = 720;
    public const float Dpi = 115;

    /// <summary>It never turns.</summary>
    public const DeviceOrientation Orientation = DeviceOrientation.LandscapeLeft;

    public static Rect SafeArea => new(0, 0, Width, Height);

    /// <summary>Saves the finished picture of this tick as a PNG; without OpenGL it holds the canvases.</summary>
    public static Texture Capture() => Picture.Capture();
}
