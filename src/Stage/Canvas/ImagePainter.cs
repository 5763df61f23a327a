namespace Zidaz;

using SkiaSharp;

/// <summary>
/// Draws sprites and textures. Those that don't change are rendered once at their exact pixel size and then copied from
/// this cache; those that move or grow are drawn from larger images.
/// </summary>
internal sealed class ImagePainter(CanvasBrush brush)
{
    private const int MaxTints = 256;
    private const int LargestCached = 1024;
    private const int LargestCachedTexture = 340;
    private const int Margin = VectorImageCache.Margin;

    private static readonly Dictionary<uint, SKColorFilter> Tints = [];

    private readonly SKPaint mImagePaint = new();
    private bool mIsCaching;

    /// <summary>Draws a sprite repeatedly in its original size, starting from the lower left corner.</summary>
    public void DrawTiled(Sprite sprite, Rect area)
    {
        if (area.Width <= 0 || area.Height <= 0 || IsGone(sprite))
            return;
        var corner = SKMatrix.CreateTranslation(area.Left, -area.Bottom);
        // Not disposed of: for a whole texture it is the texture's own image.
        var piece =
            sprite.Vector == null
                ? sprite.Texture!.Image.Subset(SKRectI.Round(OfImage(sprite.Texture.Image, sprite.Part)))
                : null;
        // A part outside the texture has no pixels.
        if (sprite.Vector == null && piece == null)
            return;
        using var shader = piece?.ToShader(
            SKShaderTileMode.Repeat,
            SKShaderTileMode.Repeat,
            new SKSamplingOptions(SKFilterMode.Linear),
            corner
        )
            ?? SKShader.CreatePicture(
                sprite.Vector,
                SKShaderTileMode.Repeat,
                SKShaderTileMode.Repeat,
                SKFilterMode.Linear,
                corner,
                new SKRect(0, 0, sprite.Part.Width, sprite.Part.Height)
            );
        var paint = ImagePaint(smooth: true);
        paint.Shader = shader;
        brush.Skia.DrawRect(CanvasBrush.Flip(area), paint);
        paint.Shader = null;
    }

    /// <summary>Draws part of a sprite or texture, given in the sprite's units or the texture's pixels from the lower left corner.</summary>
    public void Draw(Sprite? sprite, Texture? texture, Rect part, Rect area, ImageKind kind)
    {
        if (area.Width <= 0 || area.Height <= 0 || part.Width <= 0 || part.Height <= 0 || IsGone(sprite))
            return;
        if (!DrawCached(sprite, texture, part, area, kind))
            DrawUncached(sprite, texture, part, area, kind);
    }

    /// <summary>Draws the image from the cache. Returns false if it isn't cached and not worth caching yet.</summary>
    private bool DrawCached(Sprite? sprite, Texture? texture, Rect part, Rect area, ImageKind kind)
    {
        var size = area.Size * brush.Scale;
        var largest = texture == null ? LargestCached : LargestCachedTexture;
        if (mIsCaching || texture is CameraTexture || size.X > largest || size.Y > largest || size.X < 1 || size.Y < 1)
            return false;
        var kept = texture == null ? sprite!.CanvasCache : texture.CanvasCache;
        var hasSettled = texture == null || kept.IsStable(texture.Version);
        var key = new ImageCacheKey(
            (int)(size.X * 16 + .5f),
            (int)(size.Y * 16 + .5f),
            brush.Color.ToArgb() & 0xFFFFFF,
            part,
            kind
        );
        var picture = kept.Find(key);
        if (picture == null)
        {
            if (brush.Skia.QuickReject(CanvasBrush.Flip(area)))
                return true;
            if (!brush.IsUnchanged || !hasSettled)
            {
                // The next frame will show whether it has stopped moving.
                brush.IsTransient = true;
                FramePainter.Invalidate();
                return false;
            }
            kept.Add(picture = AddToCache(key, sprite, texture, part, area, size, kind));
        }

        var image = picture.Use(out var corner);
        var source = SKRect.Create(corner.X, corner.Y, picture.Size.Width, picture.Size.Height);
        var target = CanvasBrush.Flip(area);
        var paint = CopyPaint();
        var place = brush.Matrix;
        if (brush.IsAtRest && brush.IsStraight && place.ScaleX > 0 && place.ScaleY > 0)
        {
            // Aligned to whole pixels, so that the image stays sharp.
            var left = (MathF.Round(target.Left * place.ScaleX + place.TransX) - Margin - place.TransX) / place.ScaleX;
            var top = (MathF.Round(target.Top * place.ScaleY + place.TransY) - Margin - place.TransY) / place.ScaleY;
            target = SKRect.Create(left, top, source.Width / place.ScaleX, source.Height / place.ScaleY);
            brush.Skia.DrawImage(image, source, target, new SKSamplingOptions(SKFilterMode.Nearest), paint);
        }
        else
        {
            target.Inflate(Margin / brush.Scale.X, Margin / brush.Scale.Y);
            brush.Skia.DrawImage(image, source, target, new SKSamplingOptions(SKFilterMode.Linear), paint);
        }
        return true;
    }

    /// <summary>Renders an image for the cache on a surface of its own.</summary>
    private CachedImage AddToCache(
        ImageCacheKey key,
        Sprite? sprite,
        Texture? texture,
        Rect part,
        Rect area,
        Vector2 size,
        ImageKind kind
    )
    {
        var width = (int)MathF.Round(size.X);
        var height = (int)MathF.Round(size.Y);
        using var surface = SKSurface.Create(
            new SKImageInfo(width + 2 * Margin, height + 2 * Margin, SKColorType.Rgba8888, SKAlphaType.Premul)
        );
        var skia = brush.Skia;
        var place = brush.Matrix;
        var color = brush.Color;
        brush.Skia = surface.Canvas;
        brush.Color = color.WithAlpha(1);
        mIsCaching = true;
        brush.Matrix = SKMatrix.CreateScaleTranslation(
            width / area.Width,
            height / area.Height,
            Margin - area.Left * width / area.Width,
            Margin + area.Top * height / area.Height
        );
        try
        {
            DrawUncached(sprite, texture, part, area, kind);
        }
        finally
        {
            brush.Skia = skia;
            brush.Color = color;
            mIsCaching = false;
            brush.Matrix = place;
        }
        return new CachedImage(surface.Snapshot(), key);
    }

    private void DrawUncached(Sprite? sprite, Texture? texture, Rect part, Rect area, ImageKind kind)
    {
        var target = CanvasBrush.Flip(area);
        if (kind == ImageKind.Sliced)
        {
            DrawNineParts(sprite!, target);
        }
        else if (texture != null)
        {
            brush.IsTransient |= texture is CameraTexture;
            var source = OfImage(texture.Image, part);
            brush.Skia.DrawImage(
                texture.Image,
                source,
                target,
                Sampling(source, target, texture is not CameraTexture),
                ImagePaint(smooth: true)
            );
        }
        else if (mIsCaching)
        {
            brush.Skia.Save();
            brush.Skia.Translate(target.Left, target.Top);
            brush.Skia.Scale(target.Width / part.Width, target.Height / part.Height);
            brush.Skia.DrawPicture(sprite!.Vector, ImagePaint(smooth: true));
            brush.Skia.Restore();
        }
        else
        {
            var image = sprite!.Images.Get(
                Math.Max(target.Width / part.Width * brush.Scale.X, target.Height / part.Height * brush.Scale.Y),
                exact: false,
                out var scale
            );
            var source = SKRect.Create(0, 0, part.Width * scale + 2 * Margin, part.Height * scale + 2 * Margin);
            target.Inflate(Margin * target.Width / part.Width / scale, Margin * target.Height / part.Height / scale);
            brush.Skia.DrawImage(
                image,
                source,
                target,
                Sampling(source, target, still: false),
                ImagePaint(smooth: false)
            );
        }
    }

    private void DrawNineParts(Sprite sprite, SKRect to)
    {
        var border = sprite.Border;
        // If the area is too small for the borders, the whole sprite is scaled down.
        var shrink = Math.Min(
            1,
            Math.Min(to.Width / Math.Max(border.X + border.Z, 1), to.Height / Math.Max(border.Y + border.W, 1))
        );
        var scale = 1f;
        var edge = 0f;
        var image =
            sprite.Vector == null
                ? sprite.Texture!.Image
                : sprite.Images.Get(Math.Max(brush.Scale.X, brush.Scale.Y) * shrink, mIsCaching, out scale);
        var from =
            sprite.Vector == null
                ? OfImage(image, sprite.Part)
                : SKRect.Create(Margin, Margin, sprite.Part.Width * scale, sprite.Part.Height * scale);
        if (sprite.Vector != null)
            edge = Margin;
        var outer = edge * shrink / scale;
        ReadOnlySpan<float> fromX =
        [
            from.Left - edge,
            from.Left + border.X * scale,
            from.Right - border.Z * scale,
            from.Right + edge,
        ];
        ReadOnlySpan<float> fromY =
        [
            from.Top - edge,
            from.Top + border.W * scale,
            from.Bottom - border.Y * scale,
            from.Bottom + edge,
        ];
        ReadOnlySpan<float> toX =
        [
            to.Left - outer,
            to.Left + border.X * shrink,
            to.Right - border.Z * shrink,
            to.Right + outer,
        ];
        ReadOnlySpan<float> toY =
        [
            to.Top - outer,
            to.Top + border.W * shrink,
            to.Bottom - border.Y * shrink,
            to.Bottom + outer,
        ];
        var paint = ImagePaint(smooth: false);
        for (var y = 0; y < 3; y++)
        {
            for (var x = 0; x < 3; x++)
            {
                var source = new SKRect(fromX[x], fromY[y], fromX[x + 1], fromY[y + 1]);
                var target = new SKRect(toX[x], toY[y], toX[x + 1], toY[y + 1]);
                if (target.Width > 0 && target.Height > 0)
                    brush.Skia.DrawImage(image, source, target, Sampling(source, target, still: false), paint);
            }
        }
    }

    /// <summary>True if the sprite's texture has been destroyed.</summary>
    private static bool IsGone(Sprite? sprite) => sprite is { Vector: null } && sprite.Texture == null;

    /// <summary>Converts from texture coordinates (y up) to image coordinates (y down).</summary>
    private static SKRect OfImage(SKImage image, Rect part) =>
        new(part.Left, image.Height - part.Top, part.Right, image.Height - part.Bottom);

    // Anti-aliasing is expensive on the GPU, and edges along the pixels don't need it.
    private SKPaint ImagePaint(bool smooth)
    {
        var tint = brush.Color.ToArgb();
        var paint = CopyPaint();
        paint.IsAntialias = smooth && !brush.IsStraight;
        paint.ColorFilter = (tint & 0xFFFFFF) == 0xFFFFFF ? null : TintOf(tint | 0xFF000000);
        return paint;
    }

    private SKPaint CopyPaint()
    {
        mImagePaint.Color = new SKColor(brush.Color.ToArgb() | 0xFFFFFF);
        mImagePaint.ColorFilter = null;
        mImagePaint.IsAntialias = false;
        return mImagePaint;
    }

    private static SKColorFilter TintOf(uint color)
    {
        if (Tints.TryGetValue(color, out var filter))
            return filter;
        if (Tints.Count == MaxTints)
        {
            foreach (var old in Tints.Values)
                old.Dispose();
            Tints.Clear();
        }
        return Tints[color] = SKColorFilter.CreateBlendMode(new SKColor(color), SKBlendMode.Modulate);
    }

    /// <summary>Mipmaps are only used for images that are scaled down a lot and don't change, as they would be regenerated each time.</summary>
    private SKSamplingOptions Sampling(SKRect source, SKRect target, bool still) =>
        new(
            SKFilterMode.Linear,
            still && source.Width > target.Width * brush.Scale.X * 1.5f ? SKMipmapMode.Linear : SKMipmapMode.None
        );
}
