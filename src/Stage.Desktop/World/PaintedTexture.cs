namespace Zidaz.Desktop;

using System.Runtime.InteropServices;
using SkiaSharp;

/// <summary>Textures that Skia paints in memory.</summary>
internal static class PaintedTexture
{
    /// <summary>The canvas has y down, as Skia has it.</summary>
    public static Texture Make(int width, int height, Action<SKCanvas> paint)
    {
        var info = new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var surface = SKSurface.Create(info);
        paint(surface.Canvas);
        var rows = new Color32[width * height];
        var handle = GCHandle.Alloc(rows, GCHandleType.Pinned);
        try { surface.ReadPixels(info.WithAlphaType(SKAlphaType.Unpremul), handle.AddrOfPinnedObject(), width * 4, 0, 0); }
        finally { handle.Free(); }
        var texture = new Texture(width, height);
        for (var y = 0; y < height; y++) rows.AsSpan(y * width, width).CopyTo(texture.Pixels[((height - 1 - y) * width)..]);
        return texture;
    }
}
