namespace Zidaz.Desktop;

using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SkiaSharp;

/// <summary>Textures of sprites and of what Skia has painted in memory.</summary>
internal static class SpritePictures
{
    private static readonly Rect Whole = new(0, 0, 1, 1);
    private static readonly ConditionalWeakTable<SKImage, Texture> Copies = [];

    /// <param name="pixels">That a unit of the object takes on the picture: vector pictures are painted as fine as they are seen.</param>
    public static (Texture? Texture, Rect Part) Find(Sprite sprite, float pixels)
    {
        if (sprite.Vector != null) return (Copy(sprite.Images.Get(MathF.Abs(pixels) / sprite.PixelsPerUnit, out _)), Whole);
        if (sprite.Texture is not { IsDestroyed: false } texture) return (null, default);
        var size = new Vector2(texture.Width, texture.Height);
        return (texture, Rect.FromCorners(sprite.Part.Min / size, sprite.Part.Max / size));
    }

    public static Texture Copy(SKImage image)
    {
        if (Copies.TryGetValue(image, out var texture)) return texture;
        var (width, height) = (image.Width, image.Height);
        var rows = new Color32[width * height];
        var handle = GCHandle.Alloc(rows, GCHandleType.Pinned);
        try { image.ReadPixels(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Unpremul), handle.AddrOfPinnedObject(), width * 4, 0, 0); }
        finally { handle.Free(); }
        texture = new Texture(width, height);
        for (var y = 0; y < height; y++) rows.AsSpan(y * width, width).CopyTo(texture.Pixels[((height - 1 - y) * width)..]);
        Copies.Add(image, texture);
        return texture;
    }
}
