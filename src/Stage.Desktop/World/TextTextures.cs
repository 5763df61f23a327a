namespace Zidaz.Desktop;

using System.Runtime.CompilerServices;
using SkiaSharp;

/// <summary>Renders text in the world to textures, at the resolution at which it is seen.</summary>
internal static class TextTextures
{
    private sealed record CachedText(
        string Content,
        Font Font,
        int Size,
        FontStyle Style,
        TextAlignment Alignment,
        float Scale,
        Texture Picture
    );

    private const float Largest = 2048;
    private static readonly ConditionalWeakTable<TextMesh, CachedText> Known = [];

    /// <param name="pixels">Pixels per unit of the object on the screen.</param>
    public static Texture? Find(TextMesh text, float pixels)
    {
        if (text.Content.Length == 0)
            return null;
        var font = text.Font ?? Font.Default;
        var size = RectOf(text).Size / text.CharacterSize;
        // Rounded up to a power of two, so that a slow zoom only renders it a few times.
        var scale = Math.Min(
            MathF.Pow(2, MathF.Ceiling(MathF.Log2(Math.Max(MathF.Abs(pixels) * text.CharacterSize, .01f)))),
            Largest / Math.Max(size.X, size.Y)
        );
        if (
            Known.TryGetValue(text, out var written)
            && written.Scale >= scale
            && (written.Content, written.Font, written.Size, written.Style, written.Alignment)
                == (text.Content, font, text.FontSize, text.Style, text.Alignment)
        )
            return written.Picture;

        var picture = Paint(text, font, size, scale);
        Known.AddOrUpdate(
            text,
            new CachedText(text.Content, font, text.FontSize, text.Style, text.Alignment, scale, picture)
        );
        return picture;
    }

    /// <summary>Returns the rectangle of the text with a margin for overhanging letters and accents.</summary>
    public static Rect RectOf(TextMesh text)
    {
        var rect = text.Rect;
        var margin = MarginOf(text) * text.CharacterSize;
        return new Rect(rect.X - margin, rect.Y - margin, rect.Width + 2 * margin, rect.Height + 2 * margin);
    }

    private static Texture Paint(TextMesh text, Font font, Vector2 size, float scale)
    {
        using var surface = SKSurface.Create(
            new SKImageInfo(
                (int)MathF.Ceiling(size.X * scale),
                (int)MathF.Ceiling(size.Y * scale),
                SKColorType.Rgba8888,
                SKAlphaType.Premul
            )
        );
        var brush = new CanvasBrush { Color = Color.White };
        brush.Begin(surface.Canvas, SKMatrix.CreateScale(scale, scale));
        surface.Canvas.Scale(scale);
        var layout = new TextLayout();
        layout.Read(text.Content, font, text.Style, rich: false);
        var room = new Rect(
            MarginOf(text),
            MarginOf(text) - size.Y,
            text.Rect.Width / text.CharacterSize,
            text.Rect.Height / text.CharacterSize
        );
        layout.Place(room, text.FontSize, 1, text.Alignment, wraps: false, cuts: false);
        layout.Draw(brush);
        layout.Clear();
        using var image = surface.Snapshot();
        return SpriteTextures.Copy(image);
    }

    private static float MarginOf(TextMesh text) => text.FontSize * .25f;
}
