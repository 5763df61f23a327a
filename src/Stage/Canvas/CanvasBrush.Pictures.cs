namespace Zidaz;

using SkiaSharp;

/// <summary>
/// Sprites and textures. What doesn't change is painted once, in its very pixels, and only copied from then on; what moves or
/// grows is drawn from larger ones.
/// </summary>
public sealed partial class CanvasBrush
{
    private const int MostTints = 256, LargestStill = 1024, LargestStillTexture = 340, Margin = SpriteImages.Margin;

    private static readonly Dictionary<uint, SKColorFilter> Tints = [];

    private readonly SKPaint mImagePaint = new();
    private bool mIsGpu, mIsKeeping;

    /// <summary>A sprite, stretched over the area.</summary>
    public void Draw(Sprite sprite, Rect area) => Draw(sprite, sprite.Texture, sprite.Part, area, ImageKind.Plain);

    /// <summary>A sprite whose border keeps its size.</summary>
    public void DrawSliced(Sprite sprite, Rect area) => Draw(sprite, sprite.Texture, sprite.Part, area, ImageKind.Sliced);

    /// <summary>A part of a texture, in fractions from its lower left.</summary>
    public void Draw(Texture texture, Rect part, Rect area)
    {
        var size = new Vector2(texture.Width, texture.Height);
        Draw(null, texture, Rect.FromCorners(part.Min * size, part.Max * size), area, ImageKind.Plain);
    }

    /// <summary>A sprite in its own size, again and again from the lower left.</summary>
    public void DrawTiled(Sprite sprite, Rect area)
    {
        if (area.Width <= 0 || area.Height <= 0) return;
        using var shader = sprite.Vector is { } vector
            ? SKShader.CreatePicture(vector, SKShaderTileMode.Repeat, SKShaderTileMode.Repeat, SKFilterMode.Linear,
                SKMatrix.CreateTranslation(area.Left, -area.Bottom), new SKRect(0, 0, sprite.Part.Width, sprite.Part.Height))
            : sprite.Texture!.Image.Subset(SKRectI.Round(OfImage(sprite.Texture.Image, sprite.Part)))
                .ToShader(SKShaderTileMode.Repeat, SKShaderTileMode.Repeat, new SKSamplingOptions(SKFilterMode.Linear), SKMatrix.CreateTranslation(area.Left, -area.Bottom));
        var paint = ImagePaint(smooth: true);
        paint.Shader = shader;
        Skia.DrawRect(Flip(area), paint);
        paint.Shader = null;
    }

    private void Draw(Sprite? sprite, Texture? texture, Rect part, Rect area, ImageKind kind)
    {
        if (area.Width <= 0 || area.Height <= 0 || part.Width <= 0 || part.Height <= 0) return;
        if (!DrawStill(sprite, texture, part, area, kind)) DrawAnew(sprite, texture, part, area, kind);
    }

    /// <summary>Copies the pixels that are kept for this look; false if there are none and it isn't worth making them.</summary>
    private bool DrawStill(Sprite? sprite, Texture? texture, Rect part, Rect area, ImageKind kind)
    {
        var size = area.Size * mScale;
        var largest = texture == null ? LargestStill : LargestStillTexture;
        if (mIsKeeping || texture is CameraTexture || size.X > largest || size.Y > largest || size.X < 1 || size.Y < 1) return false;
        var kept = texture == null ? sprite!.Pictures : texture.Pictures;
        var hasSettled = texture == null || kept.HasSettled(texture.Version);
        var look = new StillLook((int)(size.X * 16 + .5f), (int)(size.Y * 16 + .5f), Color.ToArgb() & 0xFFFFFF, part, kind);
        var picture = kept.Find(look);
        if (picture == null)
        {
            if (!Stays || !hasSettled)
            {
                // The next picture shows whether it has come to rest.
                Picture.Change();
                return false;
            }
            kept.Add(picture = Keep(look, sprite, texture, part, area, size, kind));
        }

        var image = picture.Use(out var corner);
        var (source, target) = (SKRect.Create(corner.X, corner.Y, picture.Size.Width, picture.Size.Height), Flip(area));
        var paint = CopyPaint();
        if (Stands && IsStraight && mLocal.ScaleX > 0 && mLocal.ScaleY > 0)
        {
            // Whole pixels keep it sharp.
            var left = (MathF.Round(target.Left * mLocal.ScaleX + mLocal.TransX) - Margin - mLocal.TransX) / mLocal.ScaleX;
            var top = (MathF.Round(target.Top * mLocal.ScaleY + mLocal.TransY) - Margin - mLocal.TransY) / mLocal.ScaleY;
            target = SKRect.Create(left, top, source.Width / mLocal.ScaleX, source.Height / mLocal.ScaleY);
            Skia.DrawImage(image, source, target, new SKSamplingOptions(SKFilterMode.Nearest), paint);
        }
        else
        {
            target.Inflate(Margin / mScale.X, Margin / mScale.Y);
            Skia.DrawImage(image, source, target, new SKSamplingOptions(SKFilterMode.Linear), paint);
        }
        return true;
    }

    /// <summary>Paints the look on a small surface of its own.</summary>
    private StillPicture Keep(StillLook look, Sprite? sprite, Texture? texture, Rect part, Rect area, Vector2 size, ImageKind kind)
    {
        var (width, height) = ((int)MathF.Round(size.X), (int)MathF.Round(size.Y));
        using var surface = SKSurface.Create(new SKImageInfo(width + 2 * Margin, height + 2 * Margin, SKColorType.Rgba8888, SKAlphaType.Premul));
        var (skia, place, color, isGpu) = (Skia, mLocal, Color, mIsGpu);
        (Skia, Color, mIsGpu, mIsKeeping) = (surface.Canvas, color.WithAlpha(1), false, true);
        SetPlace(SKMatrix.CreateScaleTranslation(width / area.Width, height / area.Height, Margin - area.Left * width / area.Width, Margin + area.Top * height / area.Height));
        DrawAnew(sprite, texture, part, area, kind);
        (Skia, Color, mIsGpu, mIsKeeping) = (skia, color, isGpu, false);
        SetPlace(place);
        return new StillPicture(surface.Snapshot(), look);
    }

    private void DrawAnew(Sprite? sprite, Texture? texture, Rect part, Rect area, ImageKind kind)
    {
        var target = Flip(area);
        if (kind == ImageKind.Sliced)
        {
            DrawNineParts(sprite!, target);
        }
        else if (texture != null)
        {
            var source = OfImage(texture.Image, part);
            Skia.DrawImage(texture.Image, source, target, Sampling(source, target, texture is not CameraTexture), ImagePaint(smooth: true));
        }
        else if (mIsKeeping)
        {
            Skia.Save();
            Skia.Translate(target.Left, target.Top);
            Skia.Scale(target.Width / part.Width, target.Height / part.Height);
            Skia.DrawPicture(sprite!.Vector, ImagePaint(smooth: true));
            Skia.Restore();
        }
        else
        {
            var image = sprite!.Images.Get(Math.Max(target.Width / part.Width * mScale.X, target.Height / part.Height * mScale.Y), exact: false, out var scale);
            var source = SKRect.Create(0, 0, part.Width * scale + 2 * Margin, part.Height * scale + 2 * Margin);
            target.Inflate(Margin * target.Width / part.Width / scale, Margin * target.Height / part.Height / scale);
            Skia.DrawImage(image, source, target, Sampling(source, target, still: false), ImagePaint(smooth: false));
        }
    }

    private void DrawNineParts(Sprite sprite, SKRect to)
    {
        var border = sprite.Border;
        // Too small for its border, the whole sprite shrinks.
        var shrink = Math.Min(1, Math.Min(to.Width / Math.Max(border.X + border.Z, 1), to.Height / Math.Max(border.Y + border.W, 1)));
        var (scale, edge) = (1f, 0f);
        var image = sprite.Vector == null ? sprite.Texture!.Image : sprite.Images.Get(Math.Max(mScale.X, mScale.Y) * shrink, mIsKeeping, out scale);
        var from = sprite.Vector == null ? OfImage(image, sprite.Part) : SKRect.Create(Margin, Margin, sprite.Part.Width * scale, sprite.Part.Height * scale);
        if (sprite.Vector != null) edge = Margin;
        var outer = edge * shrink / scale;
        ReadOnlySpan<float> fromX = [from.Left - edge, from.Left + border.X * scale, from.Right - border.Z * scale, from.Right + edge];
        ReadOnlySpan<float> fromY = [from.Top - edge, from.Top + border.W * scale, from.Bottom - border.Y * scale, from.Bottom + edge];
        ReadOnlySpan<float> toX = [to.Left - outer, to.Left + border.X * shrink, to.Right - border.Z * shrink, to.Right + outer];
        ReadOnlySpan<float> toY = [to.Top - outer, to.Top + border.W * shrink, to.Bottom - border.Y * shrink, to.Bottom + outer];
        var paint = ImagePaint(smooth: false);
        for (var y = 0; y < 3; y++)
        {
            for (var x = 0; x < 3; x++)
            {
                var source = new SKRect(fromX[x], fromY[y], fromX[x + 1], fromY[y + 1]);
                var target = new SKRect(toX[x], toY[y], toX[x + 1], toY[y + 1]);
                if (target.Width > 0 && target.Height > 0) Skia.DrawImage(image, source, target, Sampling(source, target, still: false), paint);
            }
        }
    }

    /// <summary>Textures count from the bottom, images from the top.</summary>
    private static SKRect OfImage(SKImage image, Rect part) => new(part.Left, image.Height - part.Top, part.Right, image.Height - part.Bottom);

    // Smoothing edges costs much on the GPU, and those along the pixels have none.
    private SKPaint ImagePaint(bool smooth)
    {
        var tint = Color.ToArgb();
        var paint = CopyPaint();
        paint.IsAntialias = smooth && !IsStraight;
        paint.ColorFilter = (tint & 0xFFFFFF) == 0xFFFFFF ? null : TintOf(tint | 0xFF000000);
        return paint;
    }

    private SKPaint CopyPaint()
    {
        mImagePaint.Color = new SKColor(Color.ToArgb() | 0xFFFFFF);
        mImagePaint.ColorFilter = null;
        mImagePaint.IsAntialias = false;
        return mImagePaint;
    }

    private static SKColorFilter TintOf(uint color)
    {
        if (Tints.TryGetValue(color, out var filter)) return filter;
        if (Tints.Count == MostTints)
        {
            foreach (var old in Tints.Values) old.Dispose();
            Tints.Clear();
        }
        return Tints[color] = SKColorFilter.CreateBlendMode(new SKColor(color), SKBlendMode.Modulate);
    }

    /// <summary>Smaller copies help where pixels would be skipped; pictures that change would need them anew each time.</summary>
    private SKSamplingOptions Sampling(SKRect source, SKRect target, bool still) =>
        new(SKFilterMode.Linear, still && source.Width > target.Width * mScale.X * 1.5f ? SKMipmapMode.Linear : SKMipmapMode.None);
}
