/*
 * Finds the texture that shows a sprite, and the part of it in coordinates from 0 to 1. Vector
 * sprites are drawn from an image chosen for the requested resolution, which Copy converts to a
 * texture once per image; other sprites use their own texture directly.
 */
namespace Zidaz.Desktop;

using System.Runtime.CompilerServices;
using SkiaSharp;

/// <summary>Provides textures for sprites, and for images that Skia has painted in memory.</summary>
internal static class SpriteTextures
{
    /// <summary>
    /// Holds its keys weakly, so an entry doesn't keep its image alive.
    /// </summary>
    private static readonly ConditionalWeakTable<SKImage, Texture> Copies = [];

    /// <param name="pixels">Pixels per unit of the object on the screen. Vector images are rasterised at this resolution.</param>
    public static (Texture? Texture, Rect Part) Find(Sprite sprite, float pixels)
    {
        if (sprite.Vector != null)
        {
            var image = sprite.Images.Get(MathF.Abs(pixels) / sprite.PixelsPerUnit, exact: false, out var scale);
            var pixel = new Vector2(1f / image.Width, 1f / image.Height);
            // The picture lies one margin from the left and top edges. As coordinates count
            // upwards, its lower edge is 1 minus margin minus height.
            var shown = sprite.Part.Size * scale * pixel;
            return (
                Copy(image),
                new Rect(
                    VectorImageCache.Margin * pixel.X,
                    1 - VectorImageCache.Margin * pixel.Y - shown.Y,
                    shown.X,
                    shown.Y
                )
            );
        }
        // Without a usable texture the result is null and an empty part.
        if (sprite.Texture is not { IsDestroyed: false } texture)
            return (null, default);
        var size = new Vector2(texture.Width, texture.Height);
        return (texture, Rect.FromCorners(sprite.Part.Min / size, sprite.Part.Max / size));
    }

    public static Texture Copy(SKImage image)
    {
        if (Copies.TryGetValue(image, out var texture))
            return texture;
        texture = new Texture(image.Width, image.Height);
        Texture.Read(image, texture.Pixels);
        Copies.Add(image, texture);
        return texture;
    }
}
