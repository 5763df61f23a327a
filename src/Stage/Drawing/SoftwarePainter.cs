namespace Zidaz;

using System.Runtime.InteropServices;
using SkiaSharp;

/// <summary>Software renderer for use without OpenGL: draws background colors and canvases in memory, but no 3D world.</summary>
internal sealed class SoftwarePainter : IScreenPainter
{
    public bool IsReady => false;

    public bool IsAnimating => false;

    public void DrawScreen() { }

    public void Draw(Camera camera)
    {
        if (camera.Target == null)
            return;
        var surface = SurfaceOf(camera.Target);
        if (camera.Clear is CameraClear.Sky or CameraClear.Color)
            surface.Canvas.Clear(new SKColor(camera.Background.ToArgb()));
        surface.Canvas.Save();
        var scale = camera.Target.Height / (float)Screen.Height;
        surface.Canvas.Scale(camera.Target.Width / (Screen.Width * scale), 1);
        CanvasPainter.Paint(surface.Canvas, scale, camera);
        surface.Canvas.Restore();
        camera.NotifyDrawn();
    }

    public void Cover(Camera camera, Material material)
    {
        if (camera.Target == null)
            return;
        var canvas = SurfaceOf(camera.Target).Canvas;
        if (material.Shader.Name == "IconMaker/Alpha")
        {
            using var paint = new SKPaint
            {
                Color = SKColors.White.WithAlpha((byte)(Math.Clamp(material.GetFloat("_Alpha"), 0, 1) * 255 + .5f)),
                BlendMode = SKBlendMode.DstIn,
            };
            canvas.DrawPaint(paint);
        }
        else if (material.Shader.Name == "Camera/Flash")
        {
            var brightness = Math.Clamp(material.GetFloat("_Brightness"), 0, 2);
            if (brightness <= 1)
                canvas.DrawColor(
                    new SKColor(new Color(brightness, brightness, brightness).ToArgb()),
                    SKBlendMode.Modulate
                );
            else
                canvas.DrawColor(SKColors.White.WithAlpha((byte)((brightness - 1) * 255)));
        }
        else
        {
            canvas.DrawColor(new SKColor(material.Color.ToArgb()));
        }
    }

    public Texture Capture()
    {
        using var surface = SKSurface.Create(InfoOf(Screen.Width, Screen.Height));
        surface.Canvas.Clear(new SKColor((Camera.Main?.Background ?? Color.Black).WithAlpha(1).ToArgb()));
        CanvasPainter.Paint(surface.Canvas, 1);
        var texture = new Texture(Screen.Width, Screen.Height) { Name = "Screen" };
        Read(surface, texture.Pixels, texture.Width);
        texture.Apply();
        return texture;
    }

    public SKImage GetImage(CameraTexture texture) => SurfaceOf(texture).Snapshot();

    public void Read(CameraTexture texture, Span<Color32> pixels) => Read(SurfaceOf(texture), pixels, texture.Width);

    public void Invalidate() { }

    private static SKSurface SurfaceOf(CameraTexture texture)
    {
        if (texture.Store is SKSurface surface)
            return surface;
        texture.Store = surface = SKSurface.Create(InfoOf(texture.Width, texture.Height));
        return surface;
    }

    private static void Read(SKSurface surface, Span<Color32> pixels, int width)
    {
        var height = pixels.Length / width;
        var rows = new Color32[pixels.Length];
        var handle = GCHandle.Alloc(rows, GCHandleType.Pinned);
        try
        {
            surface.ReadPixels(
                InfoOf(width, height).WithAlphaType(SKAlphaType.Unpremul),
                handle.AddrOfPinnedObject(),
                width * 4,
                0,
                0
            );
        }
        finally
        {
            handle.Free();
        }
        for (var y = 0; y < height; y++)
            rows.AsSpan((height - 1 - y) * width, width).CopyTo(pixels[(y * width)..]);
    }

    private static SKImageInfo InfoOf(int width, int height) =>
        new(width, height, SKColorType.Rgba8888, SKAlphaType.Premul);
}
