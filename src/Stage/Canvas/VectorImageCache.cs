namespace Zidaz;

using SkiaSharp;

/// <summary>Rasterises a vector sprite and caches it at a few scales that cover all sizes.</summary>
internal sealed class VectorImageCache(Sprite sprite) : IDisposable
{
    /// <summary>Transparent pixels around the image, which keep its edges smooth when it is rotated.</summary>
    public const int Margin = 1;

    private const int MaxPixels = 4096;
    private const float Step = 1.25f;

    private readonly List<(SKImage Image, float Scale)> mKept = [];

    /// <summary>Returns the image at a scale, or at a slightly larger one unless it must be exact.</summary>
    public SKImage Get(float wanted, bool exact, out float scale)
    {
        wanted = Math.Clamp(wanted, .02f, MaxPixels / Math.Max(sprite.Part.Width, sprite.Part.Height));
        foreach (var (image, known) in mKept)
        {
            if (known < wanted * .999f || known > wanted * (exact ? 1.001f : Step * Step))
                continue;
            scale = known;
            return image;
        }
        scale = exact ? wanted : MathF.Pow(Step, MathF.Ceiling(MathF.Log(wanted, Step)));
        var made = Paint(scale);
        mKept.Add((made, scale));
        return made;
    }

    public void Dispose()
    {
        foreach (var (image, _) in mKept)
            image.Dispose();
        mKept.Clear();
    }

    private SKImage Paint(float scale)
    {
        var width = Math.Max(1, (int)MathF.Ceiling(sprite.Part.Width * scale - .01f)) + 2 * Margin;
        var height = Math.Max(1, (int)MathF.Ceiling(sprite.Part.Height * scale - .01f)) + 2 * Margin;
        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        surface.Canvas.Translate(Margin, Margin);
        surface.Canvas.Scale(scale);
        surface.Canvas.DrawPicture(sprite.Vector);
        return surface.Snapshot();
    }
}
