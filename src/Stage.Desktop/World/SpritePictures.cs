namespace Zidaz.Desktop;

using System.Runtime.CompilerServices;

/// <summary>Textures of sprites. Vector pictures are painted as fine as they are seen, and finer when one comes nearer.</summary>
internal static class SpritePictures
{
    private const int Largest = 2048;
    private static readonly ConditionalWeakTable<Sprite, Texture> Painted = [];

    /// <param name="pixels">Of a unit of the world on the picture.</param>
    public static (Texture? Texture, Rect Part) Find(Sprite sprite, float pixels)
    {
        if (sprite.Vector is not { } vector)
        {
            if (sprite.Texture is not { IsDestroyed: false } texture) return (null, default);
            var size = new Vector2(texture.Width, texture.Height);
            return (texture, Rect.FromCorners(sprite.Part.Min / size, sprite.Part.Max / size));
        }
        var wanted = Math.Clamp(MathF.Abs(pixels) * sprite.Size.Y / sprite.PixelsPerUnit, 16, Largest);
        if (!Painted.TryGetValue(sprite, out var picture) || picture.Height < wanted)
        {
            // Powers of two: a slow zoom paints it a few times only.
            var scale = Math.Min(MathF.Pow(2, MathF.Ceiling(MathF.Log2(wanted))) / sprite.Size.Y, Largest / sprite.Size.X);
            picture = PaintedTexture.Make((int)MathF.Ceiling(sprite.Size.X * scale), (int)MathF.Ceiling(sprite.Size.Y * scale), canvas =>
            {
                canvas.Scale(scale);
                canvas.DrawPicture(vector);
            });
            Painted.AddOrUpdate(sprite, picture);
        }
        return (picture, new Rect(0, 0, 1, 1));
    }
}
