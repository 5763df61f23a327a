namespace Zidaz;

using SkiaSharp;

/// <summary>Renderer backend that draws the screen and the textures of cameras. Without OpenGL, only canvases are drawn.</summary>
internal interface IScreenPainter
{
    /// <summary>True if a new frame can be drawn in this tick.</summary>
    bool IsReady { get; }

    /// <summary>True if another frame is needed although nothing has changed, because of animated water or a lost image.</summary>
    bool IsAnimating { get; }

    void DrawScreen();

    /// <summary>Renders into the camera's texture immediately.</summary>
    void Draw(Camera camera);

    /// <summary>Draws a material over the image that a camera has just rendered.</summary>
    void Cover(Camera camera, Material material);

    Texture Capture();

    /// <summary>Returns the texture as an image for canvases.</summary>
    SKImage GetImage(CameraTexture texture);

    /// <summary>Copies the pixels of the texture, in rows from the bottom up.</summary>
    void Read(CameraTexture texture, Span<Color32> pixels);

    /// <summary>Called on a reset, so that the next frame is drawn completely.</summary>
    void Invalidate();
}
