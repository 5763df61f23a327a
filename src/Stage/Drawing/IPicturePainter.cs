namespace Zidaz;

using SkiaSharp;

/// <summary>Draws the screen and the textures of cameras: with OpenGL in the window, else only canvases.</summary>
internal interface IPicturePainter
{
    /// <summary>Ready for a picture in this tick.</summary>
    bool IsWaiting { get; }

    /// <summary>The last picture held something that moves by itself, such as water, or was lost.</summary>
    bool IsMoving { get; }

    void DrawScreen();

    /// <summary>Draws into the camera's texture, at once.</summary>
    void Draw(Camera camera);

    /// <summary>Lays a material over the picture that a camera has just drawn.</summary>
    void Cover(Camera camera, Material material);

    Texture Capture();

    /// <summary>The texture's picture, for canvases.</summary>
    SKImage GetImage(CameraTexture texture);

    /// <summary>Copies the texture's pixels, rows from the bottom up.</summary>
    void Read(CameraTexture texture, Span<Color32> pixels);

    /// <summary>Drops what was kept for the scenes of the last game.</summary>
    void Forget();
}
