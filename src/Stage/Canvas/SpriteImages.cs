/*
 * Supplies the image for drawing a sprite, along with its scale. Bitmap sprites give the texture's
 * image or a cached cut of it, at scale 1. Vector sprites go through FindSize, which paints the
 * exact scale once it is asked for again in a later picture and until then makes do with a larger
 * one. CanvasPainter.Pictures is the clock for this and for dropping unused sizes. The images stay
 * owned here or by the texture, so callers must not dispose them.
 */
namespace Zidaz;

using SkiaSharp;

/// <summary>
/// The pixels of one sprite, ready to be drawn. Vector pictures are painted once for each size at which they stay; while they
/// grow or shrink, a larger one serves.
/// </summary>
internal sealed class SpriteImages(Sprite sprite) : IDisposable
{
    private sealed record Size(SKImage Image, float Scale)
    {
        public int LastUse;
    }

    private const int MostPixels = 4096, Remembered = 32, PicturesUntilDropped = 120;
    private const float Step = 1.25f;

    private readonly List<Size> mSizes = [];
    private readonly List<(float Scale, int Picture)> mAsked = [];
    private SKImage? mPart, mWhole;

    /// <summary>Gives the picture, and how many of its pixels make a unit of the sprite.</summary>
    public SKImage Get(float wanted, out float scale)
    {
        if (sprite.Vector == null)
        {
            scale = 1;
            return GetPart();
        }
        // The longer side is limited to MostPixels: a sprite 1024 units wide gets a scale of at
        // most 4.
        var size = FindSize(Math.Clamp(wanted, .02f, MostPixels / Math.Max(sprite.Part.Width, sprite.Part.Height)));
        size.LastUse = CanvasPainter.Pictures;
        scale = size.Scale;
        return size.Image;
    }

    public void Dispose()
    {
        mPart?.Dispose();
        foreach (var size in mSizes) size.Image.Dispose();
        mSizes.Clear();
        (mPart, mWhole) = (null, null);
    }

    private SKImage GetPart()
    {
        var (whole, part) = (sprite.Texture!.Image, sprite.Part);
        if (part.X == 0 && part.Y == 0 && part.Width == whole.Width && part.Height == whole.Height) return whole;
        if (!ReferenceEquals(whole, mWhole))
        {
            mPart?.Dispose();
            mWhole = whole;
            // Sprite parts count from the bottom, image rows from the top: with a height of 100, a
            // top edge at 30 is row 70.
            var (left, top) = ((int)MathF.Round(part.Left), whole.Height - (int)MathF.Round(part.Top));
            mPart = whole.Subset(SKRectI.Create(left, top, (int)MathF.Round(part.Width), (int)MathF.Round(part.Height)));
        }
        return mPart ?? whole;
    }

    private Size FindSize(float wanted)
    {
        Size? larger = null;
        foreach (var size in mSizes)
        {
            if (IsSame(size.Scale, wanted)) return size;
            // For a wanted scale of 2, sizes between 2 and 3.125 will do, and the smallest of them
            // is taken.
            if (size.Scale > wanted && size.Scale < wanted * Step * Step && (larger == null || size.Scale < larger.Scale)) larger = size;
        }
        if (mSizes.Count == 0 || WasAsked(wanted)) return Add(wanted);
        // It may be moving: what is at hand will do for this picture, and the next one shows whether it stays.
        Picture.Change();
        // Rounded up to a power of Step, so that nearby scales can share it: 2 becomes about 2.44.
        return larger ?? Add(MathF.Pow(Step, MathF.Ceiling(MathF.Log(wanted, Step))));
    }

    private bool WasAsked(float wanted)
    {
        foreach (var (scale, picture) in mAsked)
            if (IsSame(scale, wanted)) return picture != CanvasPainter.Pictures;
        if (mAsked.Count == Remembered) mAsked.RemoveAt(0);
        mAsked.Add((wanted, CanvasPainter.Pictures));
        return false;
    }

    private Size Add(float scale)
    {
        for (var i = mSizes.Count - 1; i >= 0; i--)
        {
            if (CanvasPainter.Pictures - mSizes[i].LastUse < PicturesUntilDropped) continue;
            mSizes[i].Image.Dispose();
            mSizes.RemoveAt(i);
        }
        // LastUse is still 0 here; Get sets it right afterwards, before another Add could drop the
        // entry.
        var size = new Size(Paint(scale), scale);
        mSizes.Add(size);
        return size;
    }

    private SKImage Paint(float scale)
    {
        // The .01 keeps rounding errors from adding a pixel: 64.005 gives 64, not 65.
        var (width, height) = ((int)MathF.Ceiling(sprite.Part.Width * scale - .01f), (int)MathF.Ceiling(sprite.Part.Height * scale - .01f));
        using var surface = SKSurface.Create(new SKImageInfo(Math.Max(width, 1), Math.Max(height, 1), SKColorType.Rgba8888, SKAlphaType.Premul));
        surface.Canvas.Scale(scale);
        surface.Canvas.DrawPicture(sprite.Vector);
        return surface.Snapshot();
    }

    private static bool IsSame(float a, float b) => MathF.Abs(a - b) < .002f * a;
}
