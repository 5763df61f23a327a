namespace Zidaz.Desktop;

/// <summary>Area of the window that shows the game, in pixels from the lower left corner. Centered, as large as possible (letterboxing).</summary>
internal readonly record struct Viewport(int Left, int Low, int Width, int Height)
{
    /// <summary>Scale factor: pixels per screen unit.</summary>
    public float Scale => Height / (float)Screen.Height;

    public static Viewport Fit(int width, int height)
    {
        var scale = Math.Min(width / (float)Screen.Width, height / (float)Screen.Height);
        var w = Math.Max((int)MathF.Round(Screen.Width * scale), 1);
        var h = Math.Max((int)MathF.Round(Screen.Height * scale), 1);
        return new Viewport((width - w) / 2, (height - h) / 2, w, h);
    }

    /// <summary>Converts a pixel of the window, from its lower left corner, to screen units.</summary>
    public Vector2 ToScreen(Vector2 pixel) =>
        new((pixel.X - Left) * Screen.Width / Width, (pixel.Y - Low) * Screen.Height / Height);

    public Vector2 ToPixel(Vector2 point) =>
        new(Left + point.X * Width / Screen.Width, Low + point.Y * Height / Screen.Height);
}
